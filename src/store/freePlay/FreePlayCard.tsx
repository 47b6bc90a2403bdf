import FontAwesome from '@expo/vector-icons/FontAwesome';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import OkayMascotArt from '@/artwork/OkayMascotArt';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import WavingMascotArt from '@/artwork/WavingMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { IAAReward } from '@/domain/records/reward';
import type { FreePlayReplenishStatus } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord, upperCase } from '@/domain/utils/text';
import { isFreePlay } from '@/prizes/prizeRules';
import { Bounce } from '@/ui/Bounce';
import { CloseIcon } from '@/ui/CloseIcon';
import { GameButton } from '@/ui/GameButton';
import { ModalSubtitle, ModalTitle } from '@/ui/ModalParts';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { RefillStatus } from './RefillStatus';
import { type FreePlayAd, FreePlayAdState } from './useFreePlayAd';

const PICTURE = 125;

type Props = {
  ad: FreePlayAd;
  /** Unknown until it was loaded. */
  status?: FreePlayReplenishStatus;
  /** What watching an advertisement would earn now. */
  offer?: IAAReward;
  onWatch: () => void;
  onClose: () => void;
};

/** The player's free plays, and how to come by more. */
export function FreePlayCard({ ad, status, offer, onWatch, onClose }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { width } = useWindowDimensions();
  const nameOf = (reward: IAAReward | undefined) =>
    reward?.prizes?.find(isFreePlay)?.name || texts[ServerTextKey.REWARDS];
  const freePlays = capitalizeEachWord(texts[ServerTextKey.FREE_PLAYS]);
  const isBusy = ad.state === FreePlayAdState.InProgress;

  const drawTitle = (title: string) => (
    <View style={styles.title}>
      <ModalTitle title={title} />
    </View>
  );

  let content: ReactNode;
  if (ad.error) {
    const [title, description] =
      ad.error === 'starting'
        ? [ServerTextKey.IAA_FREE_PLAY_START_ERROR_TITLE, ServerTextKey.IAA_FREE_PLAY_START_ERROR_DESCRIPTION]
        : [
            ServerTextKey.IAA_FREE_PLAY_COMPLETE_ERROR_TITLE,
            ServerTextKey.IAA_FREE_PLAY_COMPLETE_ERROR_DESCRIPTION,
          ];
    content = (
      <>
        {drawTitle(texts[title])}
        <PuzzledMascotArt width={PICTURE} height={PICTURE} />
        <ModalSubtitle subtitle={texts[description]} />
      </>
    );
  } else if (isBusy) {
    content = (
      <>
        {drawTitle(freePlays)}
        <View style={styles.waiting}>
          <MySpinner color={MyColors.white} />
        </View>
      </>
    );
  } else if (ad.state === FreePlayAdState.RewardEarned) {
    content = (
      <>
        {drawTitle(fillText(texts[ServerTextKey.IAA_FREE_PLAY_EARNED_TITLE], nameOf(ad.reward)))}
        <Bounce>
          <OkayMascotArt width={PICTURE} height={PICTURE} />
        </Bounce>
      </>
    );
  } else {
    content = (
      <>
        {drawTitle(freePlays)}
        <WavingMascotArt width={PICTURE} height={PICTURE} />
        <ModalSubtitle subtitle={texts[ServerTextKey.FREE_PLAY_REFILL_DESC]} />
        <RefillStatus status={status} />
        {offer && (
          <GameButton onPress={onWatch} style={styles.button}>
            <View style={styles.line}>
              <FontAwesome name="play-circle" size={26} color={MyColors.white} />
              <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.buttonText}>
                {fillText(texts[ServerTextKey.WATCH_AD_EARN_FREE_PLAY_BUTTON], nameOf(offer))}
              </MyText>
            </View>
          </GameButton>
        )}
      </>
    );
  }

  return (
    <LinearGradient
      colors={[MyColors.defaultTopGradient, MyColors.defaultBottomGradient]}
      style={[styles.card, { width: 0.95 * width }]}
    >
      {content}
      <GameButton
        colorPrimary={MyColors.green}
        colorShadow={MyColors.greenPressed}
        disabled={isBusy}
        onPress={onClose}
        style={styles.button}
      >
        <MyText style={styles.buttonText}>{upperCase(texts[ServerTextKey.CLOSE])}</MyText>
      </GameButton>
      <CloseIcon onPress={onClose} />
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', padding: 16, paddingTop: 14, borderRadius: 20 },
  // Beside the cross.
  title: { width: '100%', paddingHorizontal: 34 },
  waiting: { height: PICTURE, justifyContent: 'center' },
  button: { height: 66, marginTop: 16 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 12 },
  buttonText: {
    flexShrink: 1,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
  },
});
