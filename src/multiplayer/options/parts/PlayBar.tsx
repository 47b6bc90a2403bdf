import { BlurView } from 'expo-blur';
import { useAtomValue } from 'jotai';
import { type ReactNode, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { MultiplayerTypeLocal } from '@/domain/LocalEnums';
import type { MultiplayerConfig } from '@/domain/records/multiplayer';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { serverNow } from '@/domain/serverClock';
import { LuckiestGuy, MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord, upperCase } from '@/domain/utils/text';
import { GameButton } from '@/ui/GameButton';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { MyTimeCounter } from '@/ui/MyTimeCounter';
import { TapGuard } from '@/ui/TapGuard';
import type { SetupState } from '../MatchSetup';

const { Friend, Special } = MultiplayerTypeLocal;

type Props = Pick<SetupState, 'pricing' | 'hasPriceError' | 'isPriceLoading' | 'isStarting'> & {
  multiplayerType: MultiplayerConfig['multiplayerType'];
  hasOpponent: boolean;
  onPlay: () => void;
  onCooldownEnd: () => void;
};

/** What the match costs and its start, or how long the player has to wait for one. */
export function PlayBar({ pricing, onCooldownEnd, ...match }: Props) {
  // Without one that had ended before the price was there.
  const cooldownEnds = useMemo(() => {
    const endsAt = Date.parse(pricing?.multiplayerCooldown?.expiryDate ?? '');
    return endsAt > serverNow() ? endsAt : undefined;
  }, [pricing]);
  const [endedCooldown, setEndedCooldown] = useState(0);
  if (cooldownEnds && cooldownEnds !== endedCooldown) {
    return (
      <Cooldown
        key={cooldownEnds}
        endsAt={cooldownEnds}
        onEnd={() => {
          setEndedCooldown(cooldownEnds);
          onCooldownEnd();
        }}
      />
    );
  }
  if (!pricing || match.hasPriceError) return null;
  return <PlayButton pricing={pricing} {...match} />;
}

function Panel({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <BlurView intensity={40} tint="dark" style={[styles.panel, { paddingBottom: Math.max(12, bottom) }]}>
      {children}
    </BlurView>
  );
}

function Cooldown({ endsAt, onEnd }: { endsAt: number; onEnd: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <Panel>
      <View style={styles.red} />
      <MyText accessibilityRole="alert" style={styles.cooldown}>
        {texts[ServerTextKey.COOLDOWN_BUTTON_TIMER_TITLE]}
      </MyText>
      <MyTimeCounter
        endsAt={endsAt}
        size={20}
        showSeparator
        separatorStyle={styles.separator}
        onFinish={onEnd}
      />
    </Panel>
  );
}

type ButtonProps = Omit<Props, 'pricing' | 'onCooldownEnd'> & { pricing: NonNullable<Props['pricing']> };

function PlayButton({
  pricing,
  isPriceLoading,
  isStarting,
  multiplayerType,
  hasOpponent,
  onPlay,
}: ButtonProps) {
  const texts = useAtomValue(serverTextDictAtom);
  const isBusy = isPriceLoading || isStarting;
  const missing =
    !hasOpponent &&
    ((multiplayerType === Friend && texts[ServerTextKey.SELECT_A_FRIEND]) ||
      (multiplayerType === Special && texts[ServerTextKey.SELECT_A_CHALLENGE]));
  const label = missing
    ? capitalizeEachWord(missing)
    : (pricing.playCostDisplayText ?? upperCase(texts[ServerTextKey.PLAY]));
  const former = !missing && pricing.nonSalePricingDisplayText;
  return (
    <Panel>
      {!!pricing.totalUserCurrencyDisplayText && (
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.balance}>
          {pricing.totalUserCurrencyDisplayText}
        </MyText>
      )}
      {/* A match's results end with a button in the same place, and another price may come just before a tap. */}
      <TapGuard key={pricing.playCostDisplayText} style={styles.place}>
        <GameButton.Shine
          accessibilityLabel={`${texts[ServerTextKey.PLAY]}, ${label}`}
          shine={!isBusy && !missing}
          disableSound
          disabled={isBusy || !!missing}
          colorPrimary={MyColors.green}
          colorShadow={MyColors.greenPressed}
          style={styles.button}
          onPress={onPlay}
        >
          {isBusy ? (
            <MySpinner color={MyColors.white} />
          ) : (
            <View style={styles.label}>
              <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={styles.price}>
                {label}
              </MyText>
              {!!former && <MyText style={styles.former}>{former}</MyText>}
            </View>
          )}
        </GameButton.Shine>
      </TapGuard>
    </Panel>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: 'center',
    paddingTop: 10,
    paddingHorizontal: 16,
    overflow: 'hidden',
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  red: { ...StyleSheet.absoluteFill, opacity: 0.8, backgroundColor: MyColors.red },
  cooldown: {
    marginBottom: 6,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
  },
  separator: { color: MyColors.white },
  balance: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
  place: { width: '100%', alignItems: 'center' },
  button: { maxWidth: 480, height: 72, marginTop: 4 },
  label: { maxWidth: '100%', alignItems: 'center', paddingHorizontal: 12 },
  price: { color: MyColors.white, fontFamily: LuckiestGuy, fontSize: 30, lineHeight: 34 },
  former: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Small,
    textDecorationLine: 'line-through',
    opacity: 0.7,
  },
});
