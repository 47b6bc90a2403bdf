/*
 * Shows a small pulsing pill with the number of players on one course, or nothing. The counts of
 * all courses live in one atom as strings keyed by course id, and a derived atom picks out the one
 * needed here.
 */
import { useAtomValue } from 'jotai';
import { selectAtom } from 'jotai/utils';
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { coursesLiveStatusAtom } from '@/domain/atoms/courses';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { CirclePulse } from '@/ui/CirclePulse';
import { MyText } from '@/ui/MyText';

/** How many play on a course. It follows its own course's count, so that news of others redraw nothing. */
const CoursePlayerLiveIndicator = memo(function CoursePlayerLiveIndicator({
  courseId,
}: {
  courseId: string;
}) {
  const texts = useAtomValue(serverTextDictAtom);
  // selectAtom makes a new atom at each call. Without useMemo every render would bring another
  // atom and subscribe to it afresh.
  const countAtom = useMemo(
    () => selectAtom(coursesLiveStatusAtom, (counts) => counts[courseId] ?? ''),
    [courseId],
  );
  const count = useAtomValue(countAtom);
  // A course without an entry has '' here, and is hidden just as '0' is.
  if (!count || count === '0') return null;
  // 'MaX' gives the server's word alone, '3' gives '3 Playing'.
  const label =
    count.toLowerCase() === 'max' ? texts[ServerTextKey.MAX] : `${count} ${texts[ServerTextKey.PLAYING]}`;
  return (
    <View style={styles.pill}>
      <CirclePulse color={MyColors.redAlt} speed={500} size={10} />
      <MyText style={styles.label}>{`${label} `}</MyText>
    </View>
  );
});
export default CoursePlayerLiveIndicator;

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    marginBottom: 3,
    paddingVertical: 2,
    paddingRight: 4,
    borderRadius: 10,
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
  label: { color: MyColors.white, fontSize: 10 },
});
