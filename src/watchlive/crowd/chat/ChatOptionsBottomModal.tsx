import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { ServerTextDict } from '@/domain/defaultServerText';
import { UserChatBanDtoReasonLocal } from '@/domain/LocalEnums';
import type { ChatMessageOutBoundView } from '@/domain/records/hubs';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { serverNow } from '@/domain/serverClock';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord, lowerCase } from '@/domain/utils/text';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { UserChatBanAPI } from '@/services/UserChatBanAPI';
import { BottomSheet } from '@/ui/BottomSheet';
import { RedButton } from '@/ui/Buttons';
import { ErrorIconText } from '@/ui/ModalParts';
import { MyText } from '@/ui/MyText';
import { MyTextInput } from '@/ui/MyTextInput';
import { TapGuard } from '@/ui/TapGuard';
import { useOneAtATime } from '@/ui/useOneAtATime';

const log = new ZbqLogger('ChatOptionsBottomModal');
const MINUTE_MS = 60_000;
const MODERATORS = ['ChatModerator', 'Admin'];

const { MINUTE, MINUTES, HOUR } = ServerTextKey;
const MUTES = [
  { count: 1, unit: MINUTE, durationMs: MINUTE_MS },
  { count: 5, unit: MINUTES, durationMs: 5 * MINUTE_MS },
  { count: 10, unit: MINUTES, durationMs: 10 * MINUTE_MS },
  { count: 1, unit: HOUR, durationMs: 60 * MINUTE_MS },
] as const;

type Props = {
  /** The message in question; the sheet is open while there is one. */
  message?: ChatMessageOutBoundView;
  isReporting: boolean;
  onReport: (message: ChatMessageOutBoundView) => void;
  onClose: () => void;
  userRoles: readonly string[];
  serverTextDict: ServerTextDict;
};

/** What to do about another player's words. */
export function ChatOptionsBottomModal({ message, onClose, ...options }: Props) {
  // Stays on show while the sheet slides away.
  const [shown, setShown] = useState(message);
  const [opening, setOpening] = useState(0);
  if (message && message !== shown) {
    setShown(message);
    setOpening(opening + 1);
  }
  return (
    <BottomSheet visible={!!message} onClose={onClose} backdropOpacity={0}>
      {shown && <Options key={opening} message={shown} {...options} />}
    </BottomSheet>
  );
}

function Options({
  message,
  isReporting,
  onReport,
  userRoles,
  serverTextDict: texts,
}: Omit<Props, 'message' | 'onClose'> & { message: ChatMessageOutBoundView }) {
  const [isMuting, setIsMuting] = useState(false);
  const [mute, setMute] = useState<(typeof MUTES)[number]>(MUTES[0]);
  const [reason, setReason] = useState('');
  const player = message.username ?? '';
  if (isMuting) {
    return (
      <MuteView
        userId={message.userId}
        player={player}
        mute={mute}
        setMute={setMute}
        reason={reason}
        setReason={setReason}
        goBack={() => setIsMuting(false)}
        texts={texts}
      />
    );
  }
  return (
    <View style={styles.view}>
      <Title>{capitalizeEachWord(texts[ServerTextKey.REPORT_MESSAGE])}</Title>
      <MyText style={[styles.text, styles.quote]}>{`"${message.rawMessage ?? ''}"`}</MyText>
      <MyText style={styles.text}>{fillText(texts[ServerTextKey.CONFIRM_REPORT_X], player)}</MyText>
      <RedButton
        title={texts[ServerTextKey.SUBMIT]}
        loading={isReporting}
        onPress={() => onReport(message)}
      />
      {MODERATORS.some((role) => userRoles.includes(role)) && (
        <RedButton
          title={capitalizeEachWord(texts[ServerTextKey.MUTE_OPTIONS])}
          onPress={() => setIsMuting(true)}
          containerStyle={styles.more}
        />
      )}
    </View>
  );
}

type MuteProps = {
  userId: string;
  player: string;
  mute: (typeof MUTES)[number];
  setMute: (mute: (typeof MUTES)[number]) => void;
  reason: string;
  setReason: (reason: string) => void;
  goBack: () => void;
  texts: ServerTextDict;
};

function MuteView({ userId, player, mute, setMute, reason, setReason, goBack, texts }: MuteProps) {
  const { run, isRunning } = useOneAtATime();
  const [isDone, setIsDone] = useState(false);
  const [error, setError] = useState('');
  const labelOf = ({ count, unit }: MuteProps['mute']) => `${count} ${lowerCase(texts[unit])}`;

  const send = () =>
    run(async () => {
      setError('');
      try {
        const banExpire = new Date(serverNow() + mute.durationMs).toISOString();
        const { ManualBan } = UserChatBanDtoReasonLocal;
        await inTime(
          UserChatBanAPI.banUser({ userId, banExpire, reason: ManualBan, reasonPlainText: reason }),
        );
        setIsDone(true);
      } catch (refusal) {
        log.error(errorRecord(refusal));
        setError(texts[ServerTextKey.BAN_USER_ERROR]);
      }
    });

  return (
    <View style={styles.view}>
      {!isRunning && !isDone && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={texts[ServerTextKey.BACK]}
          onPress={goBack}
          style={styles.back}
        >
          <Ionicons name="chevron-back" size={28} color={MyColors.white} />
        </Pressable>
      )}
      <Title>
        {isDone ? `${texts[ServerTextKey.SUCCESS]}!` : capitalizeEachWord(texts[ServerTextKey.SELECT_MUTE])}
      </Title>
      <ErrorIconText message={error} />
      <MyText style={styles.text}>
        {isDone
          ? fillText(texts[ServerTextKey.X_MUTED_FOR_X], player, labelOf(mute))
          : fillText(texts[ServerTextKey.CONFIRM_MUTE_X], player)}
      </MyText>
      {!isDone && (
        <>
          <View>
            {MUTES.map((each) => (
              <Pressable
                key={each.durationMs}
                accessibilityRole="radio"
                accessibilityState={{ checked: each === mute, disabled: isRunning }}
                disabled={isRunning}
                onPress={() => setMute(each)}
                style={styles.duration}
              >
                <MyText style={styles.text}>{labelOf(each)}</MyText>
                <Ionicons
                  name={each === mute ? 'radio-button-on' : 'radio-button-off'}
                  size={24}
                  color={MyColors.white}
                  aria-hidden
                />
              </Pressable>
            ))}
          </View>
          <MyTextInput label={texts[ServerTextKey.BAN_REASON]} value={reason} onChangeText={setReason} />
        </>
      )}
      <TapGuard>
        <RedButton
          title={isDone ? capitalizeEachWord(texts[ServerTextKey.USER_MUTED]) : texts[ServerTextKey.MUTE]}
          loading={isRunning}
          disabled={isDone}
          onPress={() => void send()}
          containerStyle={isDone && styles.done}
        />
      </TapGuard>
    </View>
  );
}

const Title = ({ children }: { children: string }) => (
  <MyText accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
    {children}
  </MyText>
);

const styles = StyleSheet.create({
  view: { padding: 20, paddingBottom: 0, gap: 14 },
  title: {
    marginHorizontal: 30,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
  quote: { opacity: 0.6 },
  more: { backgroundColor: MyColors.darkOrange },
  back: { position: 'absolute', top: 16, left: 12, padding: 4, zIndex: 1 },
  duration: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', height: 44 },
  done: { opacity: 0.6 },
});
