import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { type LayoutChangeEvent, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import RobotMascotArt from '@/artwork/RobotMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { openLink } from '@/domain/utils/links';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MultiLineTitleButton } from '@/ui/Buttons';
import { MyText } from '@/ui/MyText';

const LARGEST_PICTURE = 200;
const SMALLEST_PICTURE = 60;
const PICTURE_RATIO = 1.405;
const PICTURE_GAP = 20;

/** Tells new players that they will move real robots. */
export function RobotConsentWarningView({ onButtonPress }: { onButtonPress: () => void }) {
  const insets = useSafeAreaInsets();
  const [room, setRoom] = useState(0);
  const [wordsHeight, setWordsHeight] = useState({ title: 0, description: 0 });
  const free = room - wordsHeight.title - wordsHeight.description - 2 * PICTURE_GAP;
  const pictureHeight = Math.min(free, LARGEST_PICTURE);
  const measure =
    (words: keyof typeof wordsHeight) =>
    ({ nativeEvent }: LayoutChangeEvent) =>
      setWordsHeight((heights) => ({ ...heights, [words]: nativeEvent.layout.height }));
  const texts = useAtomValue(serverTextDictAtom);
  const title = texts[ServerTextKey.ROBOTCONSENT_TITLE];
  const description = texts[ServerTextKey.ROBOTCONSENT_DESC];
  // Shown earlier, the words would jump aside for the picture.
  const isMeasured =
    room > 0 && (!title || wordsHeight.title > 0) && (!description || wordsHeight.description > 0);
  const link = (name: ServerTextKey, address: ServerTextKey) => (
    <MyText accessibilityRole="link" style={styles.link} onPress={() => openLink(texts[address])}>
      {capitalizeEachWord(texts[name])}
    </MyText>
  );
  return (
    <View style={[styles.page, { paddingTop: insets.top, paddingBottom: insets.bottom + 20 }]}>
      <ScrollView
        style={!isMeasured && styles.unmeasured}
        contentContainerStyle={styles.upper}
        onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
      >
        {!!title && (
          <MyText accessibilityRole="header" style={styles.title} onLayout={measure('title')}>
            {capitalizeEachWord(title)}
          </MyText>
        )}
        {pictureHeight >= SMALLEST_PICTURE ? (
          <View style={styles.picture}>
            <RobotMascotArt width={PICTURE_RATIO * pictureHeight} height={pictureHeight} />
          </View>
        ) : (
          <View style={styles.gap} />
        )}
        {!!description && (
          <MyText style={styles.description} onLayout={measure('description')}>
            {description}
          </MyText>
        )}
      </ScrollView>
      <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.agreement}>
        {texts[ServerTextKey.TOS_AGREEMENT_TEXT]}
      </MyText>
      <MyText style={styles.agreement}>
        {link(ServerTextKey.TNC, ServerTextKey.TNC_LINK)} {texts[ServerTextKey.AND]}{' '}
        {link(ServerTextKey.PRIVACY_POLICY, ServerTextKey.PRIVACY_POLICY_LINK)}.
      </MyText>
      <MultiLineTitleButton
        title={capitalizeEachWord(texts[ServerTextKey.LETS_GOLF])}
        onPress={onButtonPress}
        containerStyle={styles.button}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 20, backgroundColor: MyColors.orange },
  unmeasured: { opacity: 0 },
  upper: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  title: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 30, textAlign: 'center' },
  picture: { marginVertical: PICTURE_GAP },
  gap: { height: PICTURE_GAP },
  description: { color: MyColors.white, fontSize: ThemeFontSizes.Large, textAlign: 'center' },
  agreement: { color: MyColors.white, fontSize: ThemeFontSizes.Small, textAlign: 'center' },
  link: { fontFamily: MY_FONT_FAMILY_BOLD, textDecorationLine: 'underline' },
  button: { marginTop: 20 },
});
