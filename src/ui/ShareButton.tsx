/*
 * Draws a wide orange button with a share icon, two lines of server text and a tokens icon, and
 * hands its presses to the caller. Whether it appears at all depends on the referral data in the
 * store, so the parent need not check that first.
 */
import Entypo from '@expo/vector-icons/Entypo';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userReferralDataAtom } from '@/domain/atoms/user';
import { UserReferralDTORewardType } from '@/domain/BackendEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY, MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { GameButton } from './GameButton';
import { MyText } from './MyText';
import { replaceBoldTagsWithComponents } from './replaceBoldTagsWithComponents';

// Players with this reward type may not invite.
const NO_INVITATIONS = UserReferralDTORewardType._3;

/** Invites friends for free tokens. */
export function ShareButton({ onPress }: { onPress: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  // Undefined as long as the atom holds no data. The button then shows, and goes away if data with
  // the barred reward type arrives later.
  const referral = useAtomValue(userReferralDataAtom)?.userReferralDTO;
  // Stays below both hooks, since React needs the same hooks in the same order on each render.
  if (referral?.rewardType === NO_INVITATIONS) return null;
  return (
    <GameButton
      colorPrimary={MyColors.orange}
      colorShadow={MyColors.darkOrange}
      gradientColors={['#F4AF5F', MyColors.orange]}
      backdropSize={0}
      style={styles.button}
      containerStyle={styles.face}
      onPress={onPress}
    >
      <View style={styles.row}>
        <Entypo name="share" size={40} color={MyColors.white} aria-hidden />
        <View style={styles.texts}>
          <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
            {capitalizeEachWord(texts[ServerTextKey.INVITE_FRIENDS])}
          </MyText>
          <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.line}>
            {replaceBoldTagsWithComponents(texts[ServerTextKey.GET_FREE_TOKENS])}
          </MyText>
        </View>
        <TokensIcon width={60} height={60} />
      </View>
    </GameButton>
  );
}

/**
 * Common to both lines, which differ only in their font. Their column is 55% of the row wide, so
 * longer translations shrink to one line instead of pushing the icons aside.
 */
const text = { color: MyColors.white, fontSize: ThemeFontSizes.Large, textAlign: 'center' } as const;
const styles = StyleSheet.create({
  button: { marginHorizontal: 0 },
  face: { width: '100%' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 15,
  },
  texts: { width: '55%' },
  title: { ...text, fontFamily: MY_FONT_FAMILY_BOLD },
  line: { ...text, fontFamily: MY_FONT_FAMILY },
});
