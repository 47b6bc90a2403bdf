import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ModalKeys } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { closeModal, type ModalParams } from '@/shell/modalStack';
import { ModalButtonContainer, ModalTitle } from '@/ui/ModalParts';
import { LinkedText } from './promotion/LinkedText';
import { SocialRow } from './promotion/SocialRow';

/** The one promotion that is about the game's own channels is known by its title. */
const FOLLOW_US = 'follow us for sweet bonus prizes!';

export function PromotionModal({ eventPromo, fromDeepLink, handleClose }: ModalParams['PromotionModal']) {
  const texts = useAtomValue(serverTextDictAtom);
  const { width, height } = useWindowDimensions();
  const { id, title, description, detailImageUrl, displayOrder, startDate, endDate } = eventPromo;

  const track = useEffectEvent(() =>
    trackEvent(AnalyticEventName.EventPromo_OpenModal, {
      eventPromoId: id,
      title,
      displayOrder,
      startDate,
      endDate,
      fromDeepLink: fromDeepLink ? 1 : 0,
    }),
  );
  useEffect(() => void track(), []);

  const close = () => {
    handleClose?.();
    closeModal(ModalKeys.PromotionModal);
  };
  return (
    <View style={[styles.card, { width: 0.9 * width, maxHeight: 0.9 * height }]}>
      <ScrollView style={styles.scroll} contentContainerStyle={styles.content}>
        <Image source={detailImageUrl} contentFit="contain" style={styles.picture} />
        <ModalTitle title={title ?? ''} />
        <LinkedText text={description ?? ''} style={styles.description} />
        {title?.toLowerCase() === FOLLOW_US && <SocialRow />}
      </ScrollView>
      <ModalButtonContainer buttonOneTitle={texts[ServerTextKey.CLOSE]} buttonOneOnPress={close} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 20, borderRadius: 20, backgroundColor: MyColors.orange },
  scroll: { flexGrow: 0 },
  content: { alignItems: 'center' },
  picture: { width: 225, height: 200 },
  description: { marginTop: 10, color: MyColors.white, textAlign: 'center', fontSize: ThemeFontSizes.Medium },
});
