import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { SocialLink } from '@/shell/SocialLink';
import { MyText } from '@/ui/MyText';

/** Invites the player to the game's channels. */
export const SocialJumbo = memo(function SocialJumbo() {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <LinearGradient
      colors={[MyColors.defaultTopGradient, MyColors.defaultBottomGradient]}
      style={styles.card}
    >
      <MyText style={styles.title}>{capitalizeEachWord(texts[ServerTextKey.SOCIAL_JUMBO_TITLE])}</MyText>
      <MyText style={styles.text}>{texts[ServerTextKey.SOCIAL_JUMBO_DESC]}</MyText>
      <View style={styles.channels}>
        <SocialLink />
      </View>
    </LinearGradient>
  );
});

const styles = StyleSheet.create({
  card: { minHeight: 180, alignItems: 'center', justifyContent: 'center', padding: 16, borderRadius: 20 },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
  text: { marginTop: 4, color: MyColors.white, fontSize: 13, textAlign: 'center' },
  channels: {
    flexDirection: 'row',
    justifyContent: 'space-evenly',
    width: '100%',
    marginTop: 20,
    marginBottom: 4,
  },
});
