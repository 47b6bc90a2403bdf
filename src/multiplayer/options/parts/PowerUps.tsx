import { useAtomValue } from 'jotai';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { MultiplayerPricingDTO } from '@/domain/records/multiplayer';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { MySpinner } from '@/ui/MySpinner';
import { orderPowerUps, powerUpHeight } from '../powerUps';
import { BoostOfferItem } from './BoostOfferItem';
import { SectionTitle } from './SectionTitle';

type Props = {
  pricing?: MultiplayerPricingDTO;
  chosenIds: string[];
  isLoading: boolean;
  onToggle: (isOn: boolean, id: string | undefined) => void;
  onTimerFinish: () => void;
};

export function PowerUps({ pricing, chosenIds, isLoading, onToggle, onTimerFinish }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { width } = useWindowDimensions();
  const offers = orderPowerUps(pricing);
  if (!offers.length) return null;
  return (
    <>
      <SectionTitle icon="flash" title={texts[ServerTextKey.POWER_UPS]} />
      {isLoading ? (
        <MySpinner color={MyColors.white} style={styles.spinner} />
      ) : (
        <View style={styles.cards}>
          {offers.map((offer, index) => {
            const id = offer.boost?.id;
            const isOn = !offer.boost?.isManualUse || (!!id && chosenIds.includes(id));
            return (
              <BoostOfferItem
                key={id ?? index}
                boostOfferDTO={offer}
                serverTextDict={texts}
                windowWidth={width}
                itemHeight={powerUpHeight(offers, index)}
                selected={isOn}
                togglePowerUp={() => onToggle(isOn, id)}
                onTimerFinish={onTimerFinish}
              />
            );
          })}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  spinner: { marginVertical: 24 },
  // Three cards to a row, on tablets too.
  cards: { flexDirection: 'row', flexWrap: 'wrap', width: '100%', maxWidth: 380 },
});
