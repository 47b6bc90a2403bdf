import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { League } from '@/domain/records/league';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ModalButtonContainer, ModalSubtitle, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';

type Props = { leagues: readonly League[]; isVisible: boolean; closeModal: () => void };

/** What leagues are, under the highest of them. */
export function LeagueInformationModal({ leagues, isVisible, closeModal }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const highest = leagues.slice(-3);
  const top = highest.pop();
  const callToAction = texts[ServerTextKey.LEAGUE_INFORMATION_CTA];
  return (
    <MyModal visible={isVisible}>
      <ModalViewContainer>
        <View style={styles.fan}>
          {highest.map(({ id, unlockedImageUrl }, at) => (
            <Image
              key={id}
              source={unlockedImageUrl}
              contentFit="contain"
              style={[styles.side, at === 0 ? styles.left : styles.right]}
            />
          ))}
          {top && <Image source={top.unlockedImageUrl} contentFit="contain" style={styles.middle} />}
        </View>
        <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.LEAGUE_INFORMATION_HEADER])} />
        <ModalSubtitle
          numberOfLines={6}
          adjustsFontSizeToFit
          subtitle={texts[ServerTextKey.LEAGUE_INFORMATION_DESCRIPTION]}
        />
        {callToAction !== '' && <ModalSubtitle subtitle={callToAction} />}
        <ModalButtonContainer buttonTwoTitle={texts[ServerTextKey.LETS_GOLF]} buttonTwoOnPress={closeModal} />
      </ModalViewContainer>
    </MyModal>
  );
}

const styles = StyleSheet.create({
  fan: { width: 235, height: 130, alignItems: 'center' },
  middle: { width: 125, height: 125 },
  side: { position: 'absolute', top: 20, width: 100, height: 100 },
  left: { left: 0, transform: [{ rotate: '-25deg' }] },
  right: { right: 0, transform: [{ rotate: '25deg' }] },
});
