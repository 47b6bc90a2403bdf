import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useReducer, useRef, useState } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import PlainTrophyMascotArt from '@/artwork/PlainTrophyMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { usernameAtom } from '@/domain/atoms/user';
import { NavScreenKeys, type RouteParams } from '@/domain/NavScreenKeys';
import type { UserPrizeDrawTicket } from '@/domain/records/prize';
import type { UserDisplay } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { serverNow } from '@/domain/serverClock';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { askUntil } from '@/services/askUntil';
import { PrizeDrawsAPI } from '@/services/PrizeDrawsAPI';
import { getInventory } from '@/services/useInventory';
import { GreenButton } from '@/ui/Buttons';
import { ConfettiAnimationOverlay } from '@/ui/ConfettiAnimationOverlay';
import { DialogLayer } from '@/ui/DialogLayer';
import { ErrorIconText } from '@/ui/ModalParts';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { PanelLayer } from '@/ui/PanelLayer';
import { ShineButton } from '@/ui/ShineButton';
import { SoundId, Sounds } from '@/ui/Sounds';
import { TapGuard } from '@/ui/TapGuard';
import { useLoad } from '@/ui/useLoad';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { CourseTiles } from './CourseTiles';
import { DrawHeader } from './DrawHeader';
import { DrawWinners } from './DrawWinners';
import { eligibleTickets } from './eligibleTickets';
import { TicketEntry } from './TicketEntry';
import { PrizeDrawScreen3 } from './tutorial/PrizeDrawScreen3';
import { PrizeDrawScreen4 } from './tutorial/PrizeDrawScreen4';
import { PrizeDrawScreen5 } from './tutorial/PrizeDrawScreen5';
import { useDrawEntry } from './useDrawEntry';
import { TutorialScreen, useEntryTutorial } from './useEntryTutorial';
import { usePrizeDraw } from './usePrizeDraw';
import { winnersOf } from './winnersOf';

export { TutorialScreen };

const MOTION = { duration: 200 };
const LAST_CALL_SECONDS = 10;

type Props = {
  prizeDrawId: string;
  userPrizeDrawTickets: readonly UserPrizeDrawTicket[] | null | undefined;
  closeModal: () => void;
  pullSelectedUser: (userId: string) => void;
  /** Fetches the tickets anew. */
  onSuccessfulEntry: () => Promise<unknown>;
  showTutorial: boolean;
  onTutorialComplete: () => void;
  /** After an entry: whether to ask for notifications, in place of this dialog. */
  setRequestNotifications?: (isWanted: boolean) => void;
};

/** One prize draw: a look at it, a way into it, and in the end its winners. */
export function PrizeDrawModal({
  prizeDrawId,
  userPrizeDrawTickets,
  closeModal,
  pullSelectedUser,
  onSuccessfulEntry,
  showTutorial,
  onTutorialComplete,
  setRequestNotifications,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const username = useAtomValue(usernameAtom);
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const { playSound } = useSoundPlayer();
  const [errorKey, setErrorKey] = useState<ServerTextKey>();
  const { draw, isLoading, fetchDraw, openDraw } = usePrizeDraw(prizeDrawId, setErrorKey);

  // Tickets may have been won or bought since the Win tab fetched them.
  const ticketNews = useLoad(
    useCallback(async () => {
      const answer = await getInventory({ onlyPrizeDrawTickets: true });
      if (answer instanceof Error) throw answer;
    }, []),
  );
  // The player goes on with the kind of ticket that they see chosen, as long as some are left.
  const [chosenKind, setChosenKind] = useState<string | null>();
  const tickets = eligibleTickets(userPrizeDrawTickets, draw);
  const ticket = tickets.find(({ prizeDrawTicketId }) => prizeDrawTicketId === chosenKind) ?? tickets[0];
  if (ticket && ticket.prizeDrawTicketId !== chosenKind) setChosenKind(ticket.prizeDrawTicketId);

  const { enter, isEntering, isEntered, enterAgain, amount, setAmount } = useDrawEntry({
    prizeDrawId,
    draw,
    ticket,
    fetchDraw,
    refreshTickets: onSuccessfulEntry,
    setErrorKey,
    setRequestNotifications: (isWanted) => setRequestNotifications?.(isWanted && !showTutorial),
  });
  const tutorial = useEntryTutorial({ showTutorial, onTutorialComplete, enter });

  const [, lookAgain] = useReducer((looks: number) => looks + 1, 0);
  const hasJustEnded = !!draw && !draw.isCompleted && Date.parse(draw.endDate ?? '') <= serverNow();
  // The backend takes its time to draw the winners.
  useEffect(() => {
    if (!hasJustEnded) return;
    let isOpen = true;
    const isDrawn = async () => !!(await PrizeDrawsAPI.getAggregateById(prizeDrawId)).data?.isCompleted;
    const showWinners = async () => {
      await askUntil(isDrawn, { forMs: Infinity, isWanted: () => isOpen });
      if (isOpen) await openDraw();
    };
    void showWinners();
    return () => {
      isOpen = false;
    };
  }, [hasJustEnded, prizeDrawId, openDraw]);

  const isOver = !!draw?.isCompleted || hasJustEnded;
  const canEnter = isLoading || (!!draw && !isOver);
  const { stop: stopTutorial } = tutorial;
  useEffect(() => {
    if (!canEnter) stopTutorial();
  }, [canEnter, stopTutorial]);

  const [panelHeight, setPanelHeight] = useState<number>();
  const choice = useRef<View>(null);
  const enterButton = useRef<View>(null);

  const presence = useSharedValue(0);
  useEffect(() => {
    presence.value = withTiming(1, MOTION);
  }, [presence]);
  const shown = useAnimatedStyle(() => ({
    opacity: presence.value,
    transform: [{ scale: 0.9 + 0.1 * presence.value }],
  }));
  const hideVisible = () => {
    // Who opened the draw anew meanwhile would enter it twice.
    if (isEntering) return;
    presence.value = withTiming(0, MOTION, (finished) => {
      if (finished) scheduleOnRN(closeModal);
    });
  };
  const chooseProfile = ({ id }: UserDisplay) => {
    closeModal();
    if (id) pullSelectedUser(id);
  };
  const openMatches = () => {
    closeModal();
    navigation.navigate(NavScreenKeys.MultiplayerOptionsScreen);
  };

  const body = () => {
    if (isEntered) {
      return (
        <View style={styles.message}>
          <Image source={require('../../assets/thumbsup.png')} contentFit="contain" style={styles.thumbsUp} />
          <MyText style={styles.text}>{texts[ServerTextKey.SUCCESSFULLY_ENTERED_PRIZE_DRAW]}</MyText>
          <TapGuard style={styles.again}>
            <ShineButton
              title={capitalizeEachWord(texts[ServerTextKey.ENTER_AGAIN])}
              startPos={-230}
              endPos={230}
              shineHeight={50}
              onPress={() => {
                void playSound(Sounds[SoundId.TabClick]);
                enterAgain();
              }}
            />
          </TapGuard>
        </View>
      );
    }
    if (draw?.isCompleted) return <DrawWinners draw={draw} chooseProfile={chooseProfile} />;
    if (hasJustEnded) {
      return (
        <View style={styles.message}>
          <PlainTrophyMascotArt width={180} height={180} />
          <MyText style={styles.text}>{texts[ServerTextKey.SELECTION_IN_PROGRESS_TXT]}</MyText>
        </View>
      );
    }
    if (!draw?.coursesForTickets?.length) return null;
    return (
      <CourseTiles courses={draw.coursesForTickets} setErrorKey={setErrorKey} openMatches={openMatches} />
    );
  };

  const limit = draw?.maxEntriesPerUser;
  const isBusy = isLoading || isEntering;
  const hasWon =
    !!draw?.isCompleted &&
    !isEntered &&
    !!username &&
    winnersOf(draw).some((winner) => winner.username === username);
  const picture = draw?.prizes?.[0]?.imageUrl;
  return (
    <DialogLayer
      visible
      animationType="none"
      onRequestClose={() => {
        if (tutorial.step === 0) hideVisible();
      }}
    >
      <Animated.View style={[styles.layer, shown]}>
        <KeyboardAvoidingView behavior="padding" style={styles.whole}>
          <PanelLayer
            dim={0}
            style={[
              styles.panel,
              !!picture && styles.underPicture,
              tutorial.step !== 0 && styles.aboveNext,
              // A second tap on ENTER must not land beside a panel that has shrunk, and close it.
              isEntering && { minHeight: panelHeight },
            ]}
            onClose={hideVisible}
            onLayout={({ nativeEvent }) => setPanelHeight(nativeEvent.layout.height)}
          >
            {!!picture && (
              <Image source={picture} contentFit="contain" aria-hidden style={styles.prizePicture} />
            )}
            <ErrorIconText message={isBusy ? undefined : errorKey && texts[errorKey]} />
            {isBusy ? (
              <View style={styles.busy}>
                <MySpinner color={MyColors.white} />
                <MyText style={styles.text}>
                  {`${texts[isEntering ? ServerTextKey.ENTERING_PRIZE_DRAW : ServerTextKey.LOADING_PRIZE_DRAW]}...`}
                </MyText>
              </View>
            ) : (
              <>
                <ScrollView keyboardShouldPersistTaps="handled" style={styles.scroll}>
                  <DrawHeader
                    draw={draw}
                    hasJustEnded={hasJustEnded}
                    onDrawFinish={lookAgain}
                    warningSeconds={LAST_CALL_SECONDS}
                    onWarning={tutorial.enterByClock}
                  />
                  {body()}
                </ScrollView>
                {!isEntered && isOver && (
                  <GreenButton
                    title={texts[ServerTextKey.CLOSE]}
                    containerStyle={styles.close}
                    onPress={hideVisible}
                  />
                )}
                {!isEntered && !isOver && (
                  <TicketEntry
                    tickets={tickets}
                    ticket={ticket}
                    news={ticketNews}
                    onSelect={setChosenKind}
                    amount={amount}
                    allowance={
                      typeof limit === 'number' ? limit - (draw?.userEntry?.numEntries ?? 0) : undefined
                    }
                    onChangeAmount={setAmount}
                    onEnter={() => void enter()}
                    choice={choice}
                    enterButton={enterButton}
                  />
                )}
              </>
            )}
            {hasWon && !isBusy && (
              <View style={styles.celebration}>
                <ConfettiAnimationOverlay
                  selectedInTheHoleAnimationIndex={1}
                  loop={false}
                  style={styles.confetti}
                />
              </View>
            )}
          </PanelLayer>
        </KeyboardAvoidingView>
        {tutorial.step === TutorialScreen.SelectTicket && (
          <PrizeDrawScreen3 choice={choice} increaseStepCount={tutorial.increaseStepCount} loading={isBusy} />
        )}
        {tutorial.step === TutorialScreen.RedeemTicket && (
          <PrizeDrawScreen4
            enterButton={enterButton}
            redeemTickets={() => void tutorial.enterFirst()}
            loading={isBusy}
          />
        )}
        {tutorial.step === TutorialScreen.TutorialComplete && (
          <PrizeDrawScreen5
            increaseStepCount={tutorial.increaseStepCount}
            loading={isBusy}
            showAutoEnterMessage={tutorial.isByClock}
          />
        )}
      </Animated.View>
    </DialogLayer>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  whole: { flex: 1 },
  panel: { maxWidth: 420, maxHeight: '86%', padding: 12, backgroundColor: MyColors.orange },
  underPicture: { maxHeight: '76%', marginTop: 60, paddingTop: 44 },
  /** The tutorial has a button of its own at the foot of the screen. */
  aboveNext: { maxHeight: '70%', marginTop: 0 },
  prizePicture: { position: 'absolute', top: -64, alignSelf: 'center', width: 105, height: 105 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  busy: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, minHeight: 200 },
  message: { alignItems: 'center', gap: 12, marginTop: 14 },
  close: { marginTop: 12 },
  again: { alignSelf: 'stretch', alignItems: 'center' },
  thumbsUp: { width: 130, height: 130 },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
  celebration: { ...StyleSheet.absoluteFill, overflow: 'hidden', borderRadius: 15, pointerEvents: 'none' },
  confetti: { height: '100%', backgroundColor: 'transparent' },
});
