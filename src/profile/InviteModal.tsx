import { useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import TokenStackMascotArt from '@/artwork/TokenStackMascotArt';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userReferralDataAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, scaledFontSize, ThemeFontSizes } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { device } from '@/platform/device';
import { handleUserReferralFlow } from '@/shell/startup/handleUserReferralFlow';
import { TextButton } from '@/ui/Buttons';
import { GameButton } from '@/ui/GameButton';
import { MyText } from '@/ui/MyText';
import { openShareSheet } from '@/ui/openShareSheet';
import { PanelLayer } from '@/ui/PanelLayer';
import { useFadingRoute } from '@/ui/useFadingRoute';

/** Sends friends the player's own link, which earns tokens. */
export function InviteModal() {
  const texts = useAtomValue(serverTextDictAtom);
  const referral = useAtomValue(userReferralDataAtom)?.userReferralDTO;
  const { height } = useWindowDimensions();
  const { style, close } = useFadingRoute();
  const hasLink = !!referral;
  // The answer at the start may have been lost, and an invitation without the link earns nothing.
  useEffect(() => {
    if (!hasLink) void handleUserReferralFlow(false);
  }, [hasLink]);

  const invite = () => {
    const storeLink = device.os === 'ios' ? ServerTextKey.IOS_STORE_LINK : ServerTextKey.PLAYSTORE_WEB_PAGE;
    const title = `${texts[ServerTextKey.PLAY_ZBQ]}!`;
    // What becomes of it is the share sheet's business.
    openShareSheet({ title, message: `${title} ${referral?.shareUrl || texts[storeLink]}` }).catch(() => {});
  };

  const reward = String(referral?.shareRewardAmount ?? '');
  return (
    <Animated.View style={style}>
      <PanelLayer dim={0.3} onClose={() => close()} style={styles.panel}>
        <MyText numberOfLines={1} adjustsFontSizeToFit accessibilityRole="header" style={styles.title}>
          {upperCase(texts[ServerTextKey.INVITE_EARN])}
        </MyText>
        <View style={styles.reward}>
          <View style={styles.amount}>
            <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.amountText}>
              {`${reward} ${upperCase(texts[ServerTextKey.TOKENS])}`.trim()}
            </MyText>
          </View>
          <TokensIcon width={35} height={35} style={styles.token} />
        </View>
        <TokenStackMascotArt width="100%" height={0.22 * height} />
        <MyText style={styles.description}>{fillText(texts[ServerTextKey.INVITE_DESC], reward)}</MyText>
        <GameButton
          colorPrimary={MyColors.greenBottomGradient}
          colorShadow={MyColors.greenPressed}
          backdropSize={0}
          style={styles.button}
          onPress={invite}
        >
          <MyText style={styles.buttonText}>{upperCase(texts[ServerTextKey.INVITE])}</MyText>
        </GameButton>
        <TextButton title={texts[ServerTextKey.CLOSE]} onPress={() => close()} />
      </PanelLayer>
    </Animated.View>
  );
}

const text = { color: MyColors.white, textAlign: 'center' } as const;
const styles = StyleSheet.create({
  panel: { maxHeight: '80%', alignItems: 'center', padding: 15, backgroundColor: MyColors.orange },
  title: { ...text, width: '100%', fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.ExtraLarge },
  reward: { maxWidth: '70%', marginVertical: 12, justifyContent: 'center' },
  amount: {
    marginLeft: 17,
    paddingVertical: 5,
    paddingLeft: 26,
    paddingRight: 14,
    borderRadius: 8,
    backgroundColor: MyColors.green,
  },
  amountText: { ...text, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
  token: { position: 'absolute', left: 0 },
  description: { ...text, marginTop: 12, fontSize: scaledFontSize(15) },
  button: { height: 60, margin: 0, marginTop: 20, marginBottom: 5 },
  buttonText: { ...text, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
});
