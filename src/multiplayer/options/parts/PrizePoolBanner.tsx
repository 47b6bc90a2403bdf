import { ImageBackground } from 'expo-image';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { LuckiestGuy, MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { buildSettings } from '@/platform/buildSettings';
import { MyText } from '@/ui/MyText';

const PICTURE = `${buildSettings.assets}/leagues/prize_pool_bg.png`;

export function PrizePoolBanner({ text }: { text?: string | null }) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <ImageBackground source={PICTURE} contentFit="cover" style={styles.card}>
      <View style={styles.veil}>
        <MyText numberOfLines={3} adjustsFontSizeToFit maxScale={1} style={styles.text}>
          {text ?? capitalizeEachWord(texts[ServerTextKey.PRIZE_POOL_DEFAULT_TITLE])}
        </MyText>
      </View>
    </ImageBackground>
  );
}

const styles = StyleSheet.create({
  card: { height: 120, borderRadius: 12, overflow: 'hidden', backgroundColor: MyColors.purple },
  veil: { flex: 1, justifyContent: 'center', padding: 12, backgroundColor: 'rgba(0, 0, 0, 0.2)' },
  text: {
    color: MyColors.white,
    fontFamily: LuckiestGuy,
    fontSize: 36,
    lineHeight: 40,
    textAlign: 'center',
    textShadowColor: MyColors.black,
    textShadowOffset: { width: 0, height: 2 },
    textShadowRadius: 4,
  },
});
