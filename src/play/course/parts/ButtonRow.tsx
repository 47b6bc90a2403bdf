import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { type LayoutRectangle, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { CourseAttributesLocal } from '@/domain/LocalEnums';
import type { CourseAggregate } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import type { PlayRules } from '../../playRules';
import { PlayButton } from './PlayButton';
import { PlayPanel } from './PlayPanel';
import { WatchButton } from './WatchButton';

type Props = {
  course: CourseAggregate;
  rules: PlayRules;
  /** When the course opens, in ms since 1970; missing once it has. */
  opensAt?: number;
  onOpen: () => void;
  /** Missing until the first count arrives. */
  numberOfUsersWatching?: number;
  playButtonLoading: boolean;
  onPressPlay: () => void;
  onPressWatch: () => void;
  /** The player's paid play has run out. */
  onExpire: () => unknown;
};

/** Play and watch, side by side. */
export function ButtonRow({
  course,
  rules,
  opensAt,
  onOpen,
  numberOfUsersWatching,
  playButtonLoading,
  onPressPlay,
  onPressWatch,
  onExpire,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [playButton, setPlayButton] = useState<LayoutRectangle>();

  const { isStaff, hasLevel, playsLeft } = rules;
  const hasBallBonus = !!course.courseAttributes?.includes(CourseAttributesLocal.BallBonusEvent);
  const hasPlayExpiry = !!course.isCourseTicketRequired && !!course.coursePricingDTO?.expiryDate;
  const canWatch = !!course.watchCameras?.[0]?.robotId;
  const playButtonDisabled = !isStaff && (rules.isBarred || playButtonLoading);
  const playsWord = texts[playsLeft && playsLeft > 1 ? ServerTextKey.PLAYS_LEFT : ServerTextKey.PLAY_LEFT];

  return (
    <View style={[styles.row, (hasPlayExpiry || hasBallBonus) && styles.aboveText]}>
      <View style={styles.half}>
        {playButton && (
          <PlayPanel
            course={course}
            playButton={playButton}
            hasBallBonus={hasBallBonus}
            hasPlayExpiry={hasPlayExpiry && hasLevel}
            onExpire={onExpire}
          />
        )}
        <PlayButton
          coursePricing={course.coursePricingDTO?.coursePricingDisplayText}
          levelRequired={course.minimumLevelRequired}
          userLevelRequirementMet={hasLevel}
          until={opensAt}
          onFinish={onOpen}
          hasReachedTournamentPlayLimit={rules.hasReachedPlayLimit}
          playLimit={rules.playLimit}
          playLimitText={playsLeft === undefined ? '' : `${playsLeft} ${playsWord}`}
          playButtonLoading={playButtonLoading}
          playButtonDisabled={playButtonDisabled}
          // A locked button takes the press, to shake its padlock.
          disabled={playButtonDisabled && opensAt === undefined}
          shine={hasBallBonus}
          shineWidth={70}
          shineHeight={70}
          onLayout={({ nativeEvent }) => setPlayButton(nativeEvent.layout)}
          onPress={onPressPlay}
        />
      </View>
      <View style={styles.half}>
        <WatchButton
          disabled={(!!course.isMaintenanceMode && !isStaff) || !canWatch}
          watchLiveEnabled={canWatch}
          loading={numberOfUsersWatching === undefined}
          liveViewerCount={numberOfUsersWatching ?? 0}
          onPress={onPressWatch}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  aboveText: { marginBottom: 45 },
  half: { flex: 1 },
});
