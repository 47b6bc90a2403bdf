import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { StyleSheet, TouchableOpacity } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = { text: string; onClick: () => void };

/** Shares a picture of the page. */
export const ScreenShotButton = memo(function ScreenShotButton({ text, onClick }: Props) {
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={text}
      style={styles.box}
      onPress={onClick}
    >
      <Ionicons name="share-social" size={18} color={MyColors.white} />
      <MyText style={styles.text}>{text}</MyText>
    </TouchableOpacity>
  );
});

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    minHeight: 44,
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderWidth: 2,
    borderRadius: 10,
    borderColor: MyColors.white,
  },
  text: {
    marginLeft: 5,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Small,
  },
});
