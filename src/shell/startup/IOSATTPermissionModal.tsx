import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet } from 'react-native';
import ThumbsUpMascotArt from '@/artwork/ThumbsUpMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { openLink } from '@/domain/utils/links';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ModalButtonContainer, ModalSubtitle, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { MyText } from '@/ui/MyText';

type Props = { visible: boolean; onRequestClose: () => void };

/** Says why the phone is about to ask for the tracking permission. */
export function IOSATTPermissionModal({ visible, onRequestClose }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const openPolicy = () => openLink(texts[ServerTextKey.PRIVACY_POLICY_LINK]);
  return (
    <MyModal visible={visible}>
      <ModalViewContainer>
        <ModalTitle
          title={capitalizeEachWord(texts[ServerTextKey.TRACKING_PERMISSION_TITLE])}
          numberOfLines={2}
        />
        <ModalSubtitle subtitle={texts[ServerTextKey.TRACK_PERMISSION_DESC]} />
        <ThumbsUpMascotArt width={130} height={130} style={styles.picture} />
        {/* For fingers only: as one element, it would hide the button from screen readers. */}
        <Pressable accessible={false} tabIndex={-1} style={styles.area} onPress={openPolicy}>
          <ModalButtonContainer
            buttonOneTitle={texts[ServerTextKey.CONTINUE]}
            buttonOneOnPress={onRequestClose}
          />
          <MyText accessibilityRole="link" style={styles.policy} onPress={openPolicy}>
            {capitalizeEachWord(texts[ServerTextKey.PRIVACY_POLICY])}
          </MyText>
        </Pressable>
      </ModalViewContainer>
    </MyModal>
  );
}

const styles = StyleSheet.create({
  picture: { marginTop: 15 },
  area: { width: '100%' },
  policy: { marginTop: 20, color: MyColors.white, textAlign: 'center' },
});
