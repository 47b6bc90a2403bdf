import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import PumpedMascotArt from '@/artwork/PumpedMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { ServerTextDict } from '@/domain/defaultServerText';
import { ConsecutiveDayRewardRewardTypeEnum } from '@/domain/LocalEnums';
import type { DailyPlayStreakDTO } from '@/domain/records/reward';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { numberWithCommas } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';
import { useGetUserProfile } from '@/profile/useGetUserProfile';
import { LabelledTimeCounter } from '@/ui/LabelledTimeCounter';
import { LightRays } from '@/ui/LightRays';
import { MyText } from '@/ui/MyText';

type Props = { dailyPlayStreakDTO: DailyPlayStreakDTO };
type Reward = NonNullable<DailyPlayStreakDTO['reward']>;

const { FreePlays, Tokens, NoAward } = ConsecutiveDayRewardRewardTypeEnum;

function rewardText(texts: ServerTextDict, { rewardType, amountToAward }: Reward) {
  const isMany = (amountToAward ?? 0) > 1;
  const unit =
    rewardType === FreePlays
      ? capitalizeEachWord(texts[isMany ? ServerTextKey.FREE_PLAYS : ServerTextKey.FREE_PLAY])
      : rewardType === Tokens
        ? texts[isMany ? ServerTextKey.TOKENS : ServerTextKey.TOKEN]
        : '';
  return `${amountToAward ?? ''} ${unit}`;
}

function daysText(texts: ServerTextDict, days: number) {
  if (days === 1) return `${capitalizeEachWord(texts[ServerTextKey.FIRST_DAY])}!`;
  return fillText(texts[ServerTextKey.DAYS_IN_A_ROW], numberWithCommas(days));
}

/** The day that this round added to the streak. */
export function PlayStreakView({ dailyPlayStreakDTO }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { userProfile, getUserProfile } = useGetUserProfile();
  useEffect(() => void getUserProfile(), [getUserProfile]);
  // What was earned stays, though the results may be loaded again.
  const [reward] = useState(dailyPlayStreakDTO.reward);

  const days = userProfile?.userStats?.consecutiveDays?.current;
  const imageUrl = typeof reward?.imageUrl === 'string' ? reward.imageUrl : '';
  const isEmpty = reward?.rewardType === NoAward;
  const countdownText = isEmpty ? ServerTextKey.NEXT_REWARD_IN : ServerTextKey.NEXT_DAY_BEGINS_IN;
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.column}>
      <MyText accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
        {capitalizeEachWord(texts[ServerTextKey.DAILY_PLAY_STREAK])}
      </MyText>
      {/* A blank keeps the place until the days are known. */}
      <MyText style={styles.large}>{days ? daysText(texts, days) : ' '}</MyText>
      <View style={styles.picture}>
        <LightRays size={300} />
        {imageUrl ? (
          <Image source={imageUrl} contentFit="contain" style={styles.image} />
        ) : (
          <PumpedMascotArt height={150} />
        )}
      </View>
      {reward && !isEmpty && <MyText style={styles.large}>{`${texts[ServerTextKey.YOUVE_EARNED]}:`}</MyText>}
      {reward && (
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.reward}>
          {rewardText(texts, reward)}
        </MyText>
      )}
      <MyText style={[styles.large, styles.next]}>{`${texts[countdownText]}:`}</MyText>
      <LabelledTimeCounter
        until={dailyPlayStreakDTO.secondsUntilNextRollover ?? 0}
        size={ThemeFontSizes.ExtraLarge}
        digitStyle={styles.digits}
        digitTxtStyle={styles.white}
        timeLabelStyle={styles.white}
        separatorStyle={styles.white}
      />
    </ScrollView>
  );
}

const white = { color: MyColors.white, textAlign: 'center' } as const;
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: MyColors.orange },
  column: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 15 },
  title: { ...white, width: '100%', fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.XXLarge },
  large: { ...white, fontSize: ThemeFontSizes.Large },
  picture: {
    width: '100%',
    height: 150,
    marginVertical: 20,
    alignItems: 'center',
    justifyContent: 'center',
  },
  image: { width: '100%', height: '100%' },
  reward: { ...white, width: '100%', fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.XXLarge },
  next: { marginTop: 20, marginBottom: 8 },
  digits: { backgroundColor: MyColors.orange },
  white: { color: MyColors.white },
});
