/*
 * Draws a player's profile from an already loaded record: avatar with level, name with badge
 * picture, joining date, scrolling statistics and a league pennant. The profile is only read here.
 * The one piece of state is whether the badge dialog is open: a press on the name sets it, and the
 * dialog gets the setter so that it can change it back. The date and the pennant are left out when
 * their data is missing.
 */
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { userIdAtom } from '@/domain/atoms/user';
import type { UserProfile } from '@/domain/records/social';
import { MY_FONT_FAMILY_EXTRA_BOLD, ThemeFontSizes } from '@/domain/Theme';
import { emojiToCodePoint } from '@/domain/utils/text';
import { CosmeticInfoModal } from '@/profile/cosmetics/CosmeticInfoModal';
import { PlayerStats } from '@/profile/statistics/PlayerStats';
import { AvatarLevel } from '@/ui/AvatarLevel';
import { looksOf } from '@/ui/looksOf';
import { UsernameDisplay } from '@/ui/UsernameDisplay';
import { GolfingSince } from '../own/GolfingSince';
import { LeaguePennant } from './LeaguePennant';

/** Who the player is and what they have done. */
export function PlayerCard({ profile, username }: { profile: UserProfile; username: string }) {
  // Compared with the profile's own id further down, which is how the dialog learns that players
  // are looking at themselves.
  const ownId = useAtomValue(userIdAtom);
  const [isBadgeShown, setIsBadgeShown] = useState(false);
  const { user, userLeagueStanding: league } = profile;
  // The badge has two sources. This one fills the dialog with its name, picture and guide, while
  // the picture beside the name comes from userBadge.
  const badge = user?.userDisplay?.badge;
  const { avatarImage, textEffectType } = looksOf(user?.userDisplay);
  // Without this picture the name is no button: the press is disabled and the role dropped, so the
  // dialog cannot be opened from here.
  const badgeImageUrl = user?.userBadge?.badgeAwarded?.imageUrl;

  return (
    <>
      <View style={styles.avatar}>
        <AvatarLevel
          radius={50}
          avatarImage={avatarImage}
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
          textEffectType={textEffectType}
          fontSize={ThemeFontSizes.Large}
          fontFamily={MY_FONT_FAMILY_EXTRA_BOLD}
          justifyContent="center"
        />
      </Pressable>
      {!!user?.dateCreated && <GolfingSince date={user.dateCreated} style={styles.since} />}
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

/**
 * The statistics take the height that the other parts leave over, so they scroll while avatar and
 * name stay in place.
 */
const styles = StyleSheet.create({
  avatar: { alignItems: 'center', marginTop: 15 },
  name: { marginTop: 35 },
  since: { marginTop: 5, textAlign: 'center' },
  statistics: { flex: 1, marginVertical: 10, borderRadius: 10 },
});
