import { useAtomValue } from 'jotai';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import RobotMascotArt from '@/artwork/RobotMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { openLink } from '@/domain/utils/links';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MultiLineTitleButton } from '@/ui/Buttons';
import { MyText } from '@/ui/MyText';

/** Tells new players that they will move real robots. */
export function RobotConsentWarningView({ onButtonPress }: { onButtonPress: () => void }) {
  const insets = useSafeAreaInsets();
  const texts = useAtomValue(serverTextDictAtom);
  const title = texts[ServerTextKey.ROBOTCONSENT_TITLE];
  const description = texts[ServerTextKey.ROBOTCONSENT_DESC];
  const link = (name: ServerTextKey, address: ServerTextKey) => (
    <MyText accessibilityRole="link" style={styles.link} onPress={() => openLink(texts[address])}>
      {capitalizeEachWord(texts[name])}
    </MyText>
  );
  return (
    <View style={[styles.page, { paddingTop: insets.top, paddingBottom: insets.bottom + 20 }]}>
      <ScrollView contentContainerStyle={styles.upper}>
        {!!title && (
          <MyText accessibilityRole="header" style={styles.title}>
            {capitalizeEachWord(title)}
          </MyText>
        )}
        <View style={styles.picture}>
          <RobotMascotArt height={200} />
        </View>
        {!!description && <MyText style={styles.description}>{description}</MyText>}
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
  upper: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  title: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 30, textAlign: 'center' },
  picture: { marginVertical: 30 },
  description: { color: MyColors.white, fontSize: ThemeFontSizes.Large, textAlign: 'center' },
  agreement: { color: MyColors.white, fontSize: ThemeFontSizes.Small, textAlign: 'center' },
  link: { fontFamily: MY_FONT_FAMILY_BOLD, textDecorationLine: 'underline' },
  button: { marginTop: 20 },
});
