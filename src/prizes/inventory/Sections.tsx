import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { CourseTicketTypeLocal } from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { CourseTicketDTO, UserBoost, UserPrizeBox, UserPrizeDrawTicket } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { ErrorIconText } from '@/ui/ModalParts';
import { MyButton } from '@/ui/MyButton';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { SlowShakeMix } from '@/ui/ShakeMix';
import { endOf, usesLeft } from './holdings';
import { Section, Tile, Tiles } from './Tile';

function usePlayMatch() {
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  return () => navigation.navigate('MultiplayerOptionsScreen');
}

type PlaysProps = {
  plays: readonly CourseTicketDTO[];
  onCourse: (courseId: string | null | undefined) => void;
  onExpire: () => void;
};

export function BonusPlays({ plays, onCourse, onExpire }: PlaysProps) {
  const texts = useAtomValue(serverTextDictAtom);
  const playMatch = usePlayMatch();
  return (
    <Section title={texts[ServerTextKey.BONUS_PLAYS]}>
      <Tiles>
        {plays.map(({ ticketType, courseId, courseName, courseImageUrl, expiryDate }, index) => (
          <Tile
            // biome-ignore lint/suspicious/noArrayIndexKey: plays have no id, and two for one course are alike
            key={`${courseId} ${expiryDate} ${index}`}
            imageUrl={courseImageUrl}
            name={courseName}
            expiryDate={expiryDate}
            onExpire={onExpire}
            onPress={ticketType === CourseTicketTypeLocal.Multiplayer ? playMatch : () => onCourse(courseId)}
          />
        ))}
      </Tiles>
    </Section>
  );
}

export function PowerUps({ boosts, onExpire }: { boosts: readonly UserBoost[]; onExpire: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  const playMatch = usePlayMatch();
  return (
    <Section title={texts[ServerTextKey.POWER_UPS]}>
      <Tiles>
        {boosts.map((boost) => (
          <Tile
            key={boost.boost?.id}
            imageUrl={boost.boost?.imageUrl}
            count={usesLeft(boost)}
            name={boost.boost?.displayName}
            nameLines={2}
            expiryDate={endOf(boost)}
            delayOnExpiry={1}
            onExpire={onExpire}
            onPress={playMatch}
          />
        ))}
      </Tiles>
    </Section>
  );
}

type BoxesProps = {
  boxes: readonly UserPrizeBox[];
  error?: string;
  isOpening: boolean;
  onOpen: (userPrizeIds: string[]) => void;
};

export function PrizeBoxes({ boxes, error, isOpening, onOpen }: BoxesProps) {
  const texts = useAtomValue(serverTextDictAtom);
  const closed = boxes.flatMap(({ opened, userPrizeId }) => (!opened && userPrizeId ? [userPrizeId] : []));
  return (
    <Section title={texts[ServerTextKey.PRIZE_BOXES]}>
      <View style={styles.error}>
        <ErrorIconText message={error} />
      </View>
      <Tiles>
        {boxes.map(({ id, userPrizeId, prizeBox }) => (
          <Tile
            key={id}
            imageUrl={prizeBox?.imageUrl}
            name={prizeBox?.displayName}
            disabled={isOpening}
            wrapPicture={(picture) => <SlowShakeMix delay={4000}>{picture}</SlowShakeMix>}
            onPress={() => onOpen(userPrizeId ? [userPrizeId] : [])}
          />
        ))}
      </Tiles>
      <MyButton
        accessibilityLabel={texts[ServerTextKey.OPEN_ALL]}
        disabled={isOpening}
        buttonStyle={styles.openAll}
        style={styles.openAllRow}
        onPress={() => onOpen(closed)}
      >
        {isOpening ? (
          <MySpinner size="small" color={MyColors.white} />
        ) : (
          <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.openAllText}>
            {upperCase(texts[ServerTextKey.OPEN_ALL])}
          </MyText>
        )}
      </MyButton>
    </Section>
  );
}

export function DrawTickets({ tickets }: { tickets: readonly UserPrizeDrawTicket[] }) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <Section title={texts[ServerTextKey.PRIZE_DRAW_TICKETS]}>
      <Tiles>
        {tickets.map(({ id, quantity, prizeDrawTicket }) => (
          <Tile
            key={id}
            imageUrl={prizeDrawTicket?.imageUrl}
            count={quantity ?? 0}
            name={`${prizeDrawTicket?.name ?? ''}${(quantity ?? 0) > 1 ? 's' : ''}`}
            onPress={() => NavigationService.resetToTab({ screen: 'WinTab' })}
          />
        ))}
      </Tiles>
    </Section>
  );
}

const styles = StyleSheet.create({
  error: { width: '75%', alignSelf: 'center' },
  openAll: {
    flexGrow: 0,
    width: 115,
    height: 40,
    alignSelf: 'center',
    marginTop: 14,
    borderWidth: 2,
    borderColor: MyColors.white,
    borderRadius: 10,
  },
  openAllRow: { justifyContent: 'center' },
  openAllText: {
    paddingHorizontal: 6,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Small,
  },
});
