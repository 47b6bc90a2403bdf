import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom, userLanguageCodeAtom } from '@/domain/atoms/user';
import { CosmeticTypeLocal } from '@/domain/LocalEnums';
import type { UserProfile } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { getCosmeticData } from '@/domain/utils/records';
import { capitalizeEachWord, emojiToCodePoint } from '@/domain/utils/text';
import { CosmeticInfoModal } from '@/profile/cosmetics/CosmeticInfoModal';
import { PlayerStats } from '@/profile/statistics/PlayerStats';
import { AvatarLevel } from '@/ui/AvatarLevel';
import { MyText } from '@/ui/MyText';
import { UsernameDisplay } from '@/ui/UsernameDisplay';
import { LeaguePennant } from './LeaguePennant';

/** Who the player is and what they have done. */
export function PlayerCard({ profile, username }: { profile: UserProfile; username: string }) {
  const ownId = useAtomValue(userIdAtom);
  const [isBadgeShown, setIsBadgeShown] = useState(false);
  const { user, userLeagueStanding: league } = profile;
  const { badge, cosmeticTypeAndCosmeticDataDict: cosmetics } = user?.userDisplay ?? {};
  const badgeImageUrl = user?.userBadge?.badgeAwarded?.imageUrl;

  return (
    <>
      <View style={styles.avatar}>
        <AvatarLevel
          radius={50}
          avatarImage={getCosmeticData(CosmeticTypeLocal.AvatarImage, cosmetics)?.imageUrl}
          levelValue={profile.userLevel}
          width={60}
          height={52}
          borderWidth={6}
          hasLVLText
        />
      </View>
      <Pressable
        accessibilityRole={badgeImageUrl ? 'button' : undefined}
        disabled={!badgeImageUrl}
        style={styles.name}
        onPress={() => setIsBadgeShown(true)}
      >
        <UsernameDisplay
          username={emojiToCodePoint(username)}
          badgeImageUrl={badgeImageUrl}
          textEffectType={getCosmeticData(CosmeticTypeLocal.TextEffect, cosmetics)?.textEffectType}
          fontSize={ThemeFontSizes.Large}
          fontFamily={MY_FONT_FAMILY_EXTRA_BOLD}
          justifyContent="center"
        />
      </Pressable>
      {!!user?.dateCreated && <GolfingSince date={user.dateCreated} />}
      <ScrollView showsVerticalScrollIndicator={false} style={styles.statistics}>
        <PlayerStats
          stats={profile.userStats}
          tournamentsWon={profile.tournamentsWon}
          prizeDrawsWon={profile.prizeDrawsWon}
          redeemedPrizeCount={profile.redeemedPrizeCount}
          currentlyLeadingCount={profile.currentlyLeadingCount}
          currentLeague={league?.leagueName}
        />
      </ScrollView>
      {!!league?.leagueImageUrl && <LeaguePennant imageUrl={league.leagueImageUrl} />}
      <CosmeticInfoModal
        cosmeticId={badge?.id}
        name={badge?.displayName}
        displayData={badge?.imageUrl}
        obtainmentGuide={badge?.obtainmentGuide}
        selected={user?.id === ownId}
        isVisible={isBadgeShown}
        setIsVisible={setIsBadgeShown}
        userId={user?.id}
      />
    </>
  );
}

function GolfingSince({ date }: { date: string }) {
  const texts = useAtomValue(serverTextDictAtom);
  const language = useAtomValue(userLanguageCodeAtom);
  const day = new Date(date).toLocaleDateString(language, { year: 'numeric', month: 'long', day: 'numeric' });
  return (
    <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.since}>
      {`${texts[ServerTextKey.GOLFING_SINCE]} ${capitalizeEachWord(day)}`}
    </MyText>
  );
}

const styles = StyleSheet.create({
  avatar: { alignItems: 'center', marginTop: 15 },
  name: { marginTop: 35 },
  since: { marginTop: 5, color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
  statistics: { flex: 1, marginVertical: 10, borderRadius: 10 },
});
