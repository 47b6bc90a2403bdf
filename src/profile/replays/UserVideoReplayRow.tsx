import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useAtomValue } from 'jotai';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { userLanguageCodeAtom } from '@/domain/atoms/user';
import type { UserVideoReplay } from '@/domain/records/social';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { formatDate } from '@/domain/utils/dates';
import { MyText } from '@/ui/MyText';

type Props = { userVideoReplay: UserVideoReplay; setSelectedReplay: (replay: UserVideoReplay) => void };

export const UserVideoReplayRow = memo(function UserVideoReplayRow({
  userVideoReplay: replay,
  setSelectedReplay,
}: Props) {
  const language = useAtomValue(userLanguageCodeAtom);
  const { name, description, createdDate } = replay;
  return (
    <Pressable
      accessibilityRole="button"
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      onPress={() => setSelectedReplay(replay)}
    >
      <MaterialCommunityIcons name="play-circle-outline" size={36} color={MyColors.white} aria-hidden />
      <View style={styles.texts}>
        <MyText numberOfLines={2} style={styles.name}>
          {name}
        </MyText>
        {!!name && name !== description && (
          <MyText numberOfLines={1} style={styles.small}>
            {description}
          </MyText>
        )}
      </View>
      <MyText style={[styles.small, styles.date]}>
        {formatDate(createdDate, 'MMM Do, YYYY\nh:mma', language)}
      </MyText>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 74,
    marginBottom: 8,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: 10,
    backgroundColor: '#FFFFFF20',
  },
  pressed: { backgroundColor: '#FFFFFF40' },
  texts: { flex: 1 },
  name: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
  small: { color: MyColors.white, fontSize: ThemeFontSizes.Small },
  date: { textAlign: 'right' },
});
