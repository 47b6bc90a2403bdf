import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { openLink } from '@/domain/utils/links';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ModalButtonContainer, ModalSubtitle, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyText } from '@/ui/MyText';

type Props = { onConfirm: () => void; onCancel: () => void };

/** Before a round on a weak connection. */
export function NetworkWarningModal({ onConfirm, onCancel }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <ModalViewContainer>
      <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.CONNWARN_TITLE])} />
      <ModalSubtitle subtitle={texts[ServerTextKey.CONNWARN_SHORT_MSG]} />
      <Pressable
        accessibilityRole="link"
        hitSlop={10}
        style={styles.link}
        onPress={() => openLink(texts[ServerTextKey.HELP_LINK])}
      >
        <MyText style={styles.linkText}>{capitalizeEachWord(texts[ServerTextKey.LEARN_MORE])}</MyText>
      </Pressable>
      <ModalButtonContainer
        buttonOneTitle={capitalizeEachWord(texts[ServerTextKey.START_MY_ROUND])}
        buttonOneOnPress={onConfirm}
        buttonThreeTitle={texts[ServerTextKey.TRY_LATER]}
        buttonThreeOnPress={onCancel}
      />
    </ModalViewContainer>
  );
}

const styles = StyleSheet.create({
  link: { marginVertical: 10 },
  linkText: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textDecorationLine: 'underline',
  },
});
