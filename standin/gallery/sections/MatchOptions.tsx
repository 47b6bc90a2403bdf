/*
 * Lays out the parts of the match options screen, each with sample data and handlers that do
 * nothing: power-ups, challenge requests, prizes and the play bar. Small builders fill in the
 * repeated fields of boosts and prizes, so each sample states mostly what sets it apart. Samples
 * with an expiry date are created in state initialisers, which keeps the end time fixed while the
 * component re-renders.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BoostUsageTypeLocal, MultiplayerTypeLocal, UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import type { BoostOfferDTO } from '@/domain/records/multiplayer';
import { MyColors } from '@/domain/Theme';
import { Challenges } from '@/multiplayer/options/parts/Challenges';
import { MatchPrizeSection } from '@/multiplayer/options/parts/MatchPrizeSection';
import { PlayBar } from '@/multiplayer/options/parts/PlayBar';
import { PowerUps } from '@/multiplayer/options/parts/PowerUps';
import { PrizePoolBanner } from '@/multiplayer/options/parts/PrizePoolBanner';

const { Timespan, LimitedUses, Hybrid } = BoostUsageTypeLocal;
const { Tokens, FreePlays } = UserCurrencyTypeLocal;
const noop = () => {};
/**
 * Gives an ISO timestamp relative to the moment of the call, so callers must hold on to the
 * result. Called anew on each render, it would keep pushing the end time away and a countdown
 * would never get nearer to zero.
 */
const inSeconds = (seconds: number) => new Date(Date.now() + seconds * 1000).toISOString();

type Offered = Partial<BoostOfferDTO> & { usageType: BoostUsageTypeLocal; isManualUse?: boolean };
/**
 * Takes out the two fields that belong to the nested boost and spreads the rest over the offer
 * last, so a given price replaces the default of 5 tokens. The name also serves as the id and the
 * picture's file name, so it must be unique within a list.
 */
const offer = (name: string, { usageType, isManualUse = true, ...more }: Offered): BoostOfferDTO => ({
  boost: {
    id: name,
    displayName: name,
    imageUrl: `/pictures/boost/${name}.png`,
    usageType,
    isManualUse,
  },
  price: { amount: 5, currencyType: Tokens },
  ...more,
});

export function PowerUpCards() {
  // The manual offers cover an unowned boost for tokens, an unowned one for a free play, one owned
  // by count and one owned until a time. The automatic ones set isManualUse to false, overriding
  // the builder's default of true.
  const [pricing] = useState(() => ({
    boostOffers: [
      offer('To buy', { usageType: LimitedUses }),
      offer('For a free play', { usageType: Timespan, price: { amount: 1, currencyType: FreePlays } }),
      offer('Owned and chosen', { usageType: LimitedUses, userOwnedCount: 2 }),
      offer('Owned for an hour', {
        usageType: Timespan,
        userOwnedCount: 1,
        earliestExpiryDate: inSeconds(3600),
      }),
    ],
    automaticBoosts: [
      offer('By itself', {
        usageType: Hybrid,
        isManualUse: false,
        userOwnedCount: 3,
        earliestExpiryDate: inSeconds(80_000),
      }),
      offer('For two days', {
        usageType: Timespan,
        isManualUse: false,
        earliestExpiryDate: inSeconds(150_000),
      }),
    ],
  }));
  // The chosen id has to equal an offer's name, because the builder uses the name as the boost's
  // id. Renaming that offer alone would leave nothing chosen. As onToggle does nothing, the choice
  // stays as given.
  return (
    <View style={styles.ground}>
      <PowerUps
        pricing={pricing}
        chosenIds={['Owned and chosen']}
        isLoading={false}
        onToggle={noop}
        onTimerFinish={noop}
      />
    </View>
  );
}

export function ChallengeRequests() {
  // The username doubles as the id, and the selected and declining props below refer to challenges
  // by it. One request is thus selected, another is being declined, and the other two are plain,
  // one of them with a long name.
  const [challenges] = useState(() =>
    ['GreenThumb', 'HoleInJuan', 'APlayerWithALongName', 'FairwayFay'].map((username) => ({
      id: username,
      userId: username,
      userDisplay: { id: username, username },
    })),
  );
  return (
    <View style={styles.ground}>
      <Challenges
        challenges={challenges}
        selectedId="GreenThumb"
        declining={['HoleInJuan']}
        onToggle={noop}
        onDecline={noop}
      />
    </View>
  );
}

/**
 * Amounts of 25, 1 and 1500 put prizes with one, two and four digits next to each other, under a
 * banner whose text is long.
 */
export function PoolAndPrizes() {
  const prize = (name: string, amount: number) => ({
    id: name,
    amount,
    imageUrl: `/pictures/prize/${name}.png`,
  });
  return (
    <View style={styles.ground}>
      <PrizePoolBanner text="This season: 1,000,000 points and a trip to a real green for the first three" />
      <MatchPrizeSection prizes={[prize('tokens', 25), prize('box', 1), prize('points', 1500)]} />
    </View>
  );
}

export function PlayBars() {
  // The cooldown ends 95 seconds after mounting, so it begins at 1 minute 35 seconds and passes
  // through the change from minutes to seconds.
  const [cooldown] = useState(() => ({ multiplayerCooldown: { expiryDate: inSeconds(95) } }));
  // Props shared by both bars. The first bar adds a price with a higher non-sale price, the second
  // only a cooldown and no price text.
  const bar = {
    hasPriceError: false,
    isPriceLoading: false,
    isStarting: false,
    hasOpponent: false,
    onPlay: noop,
    onCooldownEnd: noop,
  };
  return (
    <>
      <View style={styles.bar}>
        <PlayBar
          {...bar}
          pricing={{ playCostDisplayText: '5 Tokens', nonSalePricingDisplayText: '10 Tokens' }}
          multiplayerType={MultiplayerTypeLocal.PvP}
        />
      </View>
      <View style={styles.bar}>
        <PlayBar {...bar} pricing={cooldown} multiplayerType={MultiplayerTypeLocal.PvP} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  ground: { marginHorizontal: -16, padding: 14, backgroundColor: MyColors.blue },
  bar: { height: 130, marginHorizontal: -16, marginBottom: 10, backgroundColor: MyColors.blue },
});
