import { useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import PointsIcon from '@/artwork/PointsIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { CourseAggregate, UserInstantWinViewModel } from '@/domain/records/course';
import type { PrizeBand } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { ModalButtonContainer, ModalSubtitle, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { TapGuard } from '@/ui/TapGuard';

type Prizes = {
  course: CourseAggregate;
  tournamentFirstPrize?: PrizeBand | null;
  iwToDisplay?: UserInstantWinViewModel;
};

type Props = Prizes & {
  courseFull: boolean;
  /** 0 when the balance is enough. */
  tokensNeeded: number;
  tokenWord: string;
  startingRound: boolean;
  onConfirm: () => void;
  onNeedsTokens: () => void;
  onClose: () => void;
};

/** The last look at prize and price. */
export function ConfirmPlayModal({
  courseFull,
  tokensNeeded,
  tokenWord,
  startingRound,
  onConfirm,
  onNeedsTokens,
  onClose,
  ...prizes
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { id: courseId, coursePricingDTO: pricing } = prizes.course;
  const shownPrize = prizes.tournamentFirstPrize?.prize ?? prizes.iwToDisplay?.prizeToAward;
  useEffect(() => {
    void trackEvent(AnalyticEventName.CourseProfile_PlayConfirmModal, { courseId });
  }, [courseId]);

  const needsTokens = tokensNeeded > 0;
  const subtitle = courseFull
    ? texts[ServerTextKey.COURSE_CAPACITY_TXT]
    : needsTokens
      ? fillText(texts[ServerTextKey.NEED_TOKENS_WIN_PRIZES_TXT], tokensNeeded, tokenWord)
      : pricing?.totalUserCurrencyDisplayText;
  const title = courseFull
    ? capitalizeEachWord(texts[ServerTextKey.COURSE_FULL])
    : needsTokens
      ? capitalizeEachWord(texts[ServerTextKey.BUY_TOKENS])
      : pricing?.playCostDisplayText;

  return (
    <ModalViewContainer>
      <PrizeToWin {...prizes} />
      {startingRound ? (
        <View style={styles.waiting}>
          <MySpinner color={MyColors.white} />
          <ModalSubtitle subtitle={texts[ServerTextKey.CHECKING_ROBOTS]} />
        </View>
      ) : (
        <>
          {!!subtitle && <ModalSubtitle subtitle={subtitle} />}
          {/* A refund, another price or a prize, which moves the buttons, may come just before a tap that was meant for
          what stood there. */}
          <TapGuard key={`${title} ${shownPrize?.id}`} style={styles.buttons}>
            <ModalButtonContainer
              buttonOneTitle={title ?? undefined}
              buttonOneOnPress={needsTokens ? onNeedsTokens : onConfirm}
              buttonOneDisabled={courseFull}
              buttonThreeTitle={texts[ServerTextKey.CLOSE]}
              buttonThreeOnPress={onClose}
            />
          </TapGuard>
        </>
      )}
    </ModalViewContainer>
  );
}

function PrizeToWin({ course, tournamentFirstPrize, iwToDisplay }: Prizes) {
  const texts = useAtomValue(serverTextDictAtom);
  if (tournamentFirstPrize) {
    const { prize } = tournamentFirstPrize;
    return (
      <>
        <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.FIRST_PLACE_PRIZE])} />
        {prize?.prizeType === PrizeTypeLocal.Points ? (
          <View style={styles.points}>
            <PointsIcon width={38} height={38} />
            <MyText style={styles.pointsText}>{prize.name}</MyText>
          </View>
        ) : (
          <>
            <ModalSubtitle subtitle={prize?.name} />
            <Picture uri={prize?.imageUrl} />
          </>
        )}
      </>
    );
  }
  if (!iwToDisplay) return <Picture uri={course.profileImageUrl} />;
  const { prizeToAward } = iwToDisplay;
  return (
    <>
      <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.INSTANT_WIN_PRIZE])} />
      <ModalSubtitle subtitle={prizeToAward?.name} />
      <Picture uri={prizeToAward?.imageUrl ?? course.profileImageUrl} />
    </>
  );
}

const Picture = ({ uri }: { uri?: string | null }) =>
  uri ? <Image source={{ uri }} resizeMode="contain" style={styles.picture} /> : null;

const styles = StyleSheet.create({
  picture: { width: '100%', height: 150, marginTop: 10 },
  points: { flexDirection: 'row', alignItems: 'center', gap: 10, marginVertical: 15 },
  pointsText: {
    flexShrink: 1,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
  },
  waiting: { alignItems: 'center', marginVertical: 20 },
  buttons: { width: '100%' },
});
