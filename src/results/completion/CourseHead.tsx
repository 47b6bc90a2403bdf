import { Image, StyleSheet, View } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = { pictureUrl?: string | null; pictureHeight: number; title: string };

/** The page's title under the picture of the course, if it has one. */
export function CourseHead({ pictureUrl, pictureHeight, title }: Props) {
  return (
    <View style={styles.head}>
      {!!pictureUrl && (
        // Android's screenshots can't hold what expo-image draws.
        <Image
          source={{ uri: pictureUrl }}
          resizeMode="contain"
          style={{ width: '100%', height: pictureHeight }}
        />
      )}
      <MyText accessibilityRole="header" style={styles.title}>
        {title}
      </MyText>
    </View>
  );
}

const styles = StyleSheet.create({
  head: { gap: 5 },
  title: {
    marginBottom: 5,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
    textAlign: 'center',
  },
});
