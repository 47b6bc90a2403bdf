import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useAtomValue } from 'jotai';
import { StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ModalButtonContainer, ModalSubtitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { MyText } from '@/ui/MyText';

/** The player is in a round of the sibling app, which has to end first. */
export function RoundResumeWarningModal({ onTryAgain }: { onTryAgain: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <MyModal visible>
      <ModalViewContainer>
        <MaterialCommunityIcons name="progress-alert" size={35} color={MyColors.white} />
        <MyText numberOfLines={1} adjustsFontSizeToFit accessibilityRole="header" style={styles.title}>
          {capitalizeEachWord(texts[ServerTextKey.ROUND_RESUME_WARNING_TITLE])}
        </MyText>
        <ModalSubtitle subtitle={texts[ServerTextKey.ROUND_RESUME_WARNING_DESCRIPTION]} />
        <ModalButtonContainer buttonOneTitle={texts[ServerTextKey.TRY_AGAIN]} buttonOneOnPress={onTryAgain} />
      </ModalViewContainer>
    </MyModal>
  );
}

const styles = StyleSheet.create({
  title: {
    width: '100%',
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
    textAlign: 'center',
  },
});
