import { useAtomValue } from 'jotai';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import CloudsBannerArt from '@/artwork/CloudsBannerArt';
import GreenHillsArt from '@/artwork/GreenHillsArt';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userTokensAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import {
  MY_FONT_FAMILY_BOLD,
  MY_FONT_FAMILY_EXTRA_BOLD,
  MyColors,
  scaledFontSize,
  ThemeFontSizes,
} from '@/domain/Theme';
import { numberWithCommas } from '@/domain/utils/numbers';
import { upperCase } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { RibbonBanner } from '@/ui/RibbonBanner';

const HILLS_HEIGHT = 73;
const ICON_SIZE = scaledFontSize(40);

/** The shop's sign under the sky, and what the player has. */
export function ShopHeader({ extraText }: { extraText?: string }) {
  const { width, height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const texts = useAtomValue(serverTextDictAtom);
  const tokens = useAtomValue(userTokensAtom);
  const size = Math.min((height - HILLS_HEIGHT) / 4, 175);
  return (
    <View>
      <View style={[styles.sky, { paddingTop: top }]}>
        <View style={styles.clouds}>
          <CloudsBannerArt width="100%" height="100%" />
        </View>
        <View style={[styles.sign, { height: size }]}>
          <RibbonBanner
            screenWidth={width}
            bodyHeight={size / 2}
            x={width / 4}
            bannerBodyWidth={width / 2}
            title={upperCase(texts[ServerTextKey.BUY])}
            subtitle={upperCase(texts[ServerTextKey.TOKENS])}
            titleFontSize={size / 5}
            subtitleFontSize={size / 5}
            canvasStyle={{ height: size / 2 }}
          />
        </View>
        {/* A plain picture would lie under the clouds. */}
        <View>
          <GreenHillsArt width="100%" height={(width * HILLS_HEIGHT) / 375} />
        </View>
      </View>
      <View style={styles.balance}>
        <TokensIcon width={ICON_SIZE} height={ICON_SIZE} />
        <MyText style={styles.amount}>{numberWithCommas(tokens)}</MyText>
        <MyText style={styles.unit}>
          {upperCase(texts[tokens === 1 ? ServerTextKey.TOKEN : ServerTextKey.TOKENS])}
        </MyText>
      </View>
      {!!extraText && <MyText style={styles.extra}>{extraText}</MyText>}
    </View>
  );
}

const styles = StyleSheet.create({
  sky: { overflow: 'hidden', backgroundColor: MyColors.skyBlue },
  clouds: { position: 'absolute', top: 0, width: '100%', aspectRatio: 1.875 },
  sign: { justifyContent: 'center' },
  balance: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  amount: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
  },
  unit: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
  extra: {
    marginTop: 6,
    paddingHorizontal: 20,
    textAlign: 'center',
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
  },
});
