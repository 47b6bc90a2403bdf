import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import { type ComponentProps, useEffect, useEffectEvent, useState } from 'react';
import { Dimensions, Pressable, StyleSheet, View } from 'react-native';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { device } from '@/platform/device';
import { keyboard } from '@/platform/keyboard';
import { StorageHelper } from '@/services/storage';
import { ErrorIconText, ModalButtonContainer, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { MyTextInput } from '@/ui/MyTextInput';
import { ReplayVideo } from '@/ui/ReplayVideo';

const LONGEST_NAME = 30;

type ReplayProps = {
  videoUrl: string;
  title: string;
  error: string;
  /** Tokens that the next share earns. */
  rewardForSharing: number;
  handleOnPressShare: () => void;
  onDelete: () => void;
  /** Answers whether the name was saved. */
  renameReplay: (name: string) => Promise<boolean>;
  onClose: () => void;
};
type Props = ReplayProps & { isVisible: boolean };

/** Plays a saved replay, and renames, sends or deletes it. */
export function UserVideoReplayWatchModal({ isVisible, ...replay }: Props) {
  return (
    <MyModal visible={isVisible}>
      {/* Created with each opening, which starts it afresh. */}
      <Replay {...replay} />
    </MyModal>
  );
}

function Replay({
  videoUrl,
  title,
  error,
  rewardForSharing,
  handleOnPressShare,
  onDelete,
  renameReplay,
  onClose,
}: ReplayProps) {
  const texts = useAtomValue(serverTextDictAtom);
  const [isMuted] = useState(() => StorageHelper.getMuteInGameSound());
  const [box] = useState(() => {
    const { width, height } = Dimensions.get('window');
    return { width: width - 100, height: height / 2 + 100 };
  });
  const name = useReplayName(title, renameReplay);

  return (
    <ModalViewContainer>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={texts[ServerTextKey.ENTER_REPLAY_NAME]}
        disabled={name.isSaving}
        hitSlop={12}
        style={styles.pen}
        onPress={name.toggleEditing}
      >
        <FontAwesome name="pencil" size={22} color={MyColors.white} />
      </Pressable>
      {name.isEditing ? (
        <MyTextInput
          containerStyle={styles.field}
          style={styles.name}
          accessibilityLabel={texts[ServerTextKey.ENTER_REPLAY_NAME]}
          autoFocus
          autoCorrect={false}
          maxLength={LONGEST_NAME}
          returnKeyType="done"
          value={name.text}
          onChangeText={name.type}
          onSubmitEditing={name.submit}
        />
      ) : (
        <View style={styles.title}>
          <ModalTitle title={name.text} />
        </View>
      )}
      <ErrorIconText message={error} />
      <View style={[styles.video, box]}>
        <ReplayVideo
          url={videoUrl}
          muted={isMuted}
          poster={
            <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.poster}>
              {`${capitalizeEachWord(texts[ServerTextKey.LOADING_VIDEO])}...`}
            </MyText>
          }
        />
        <View style={styles.actions}>
          <Action icon="paper-plane" label={texts[ServerTextKey.SEND]} onPress={handleOnPressShare}>
            {rewardForSharing > 0 && (
              <View style={styles.reward}>
                <MyText style={styles.actionText}>{`+${rewardForSharing}`}</MyText>
                <TokensIcon width={18} height={18} />
              </View>
            )}
          </Action>
          <Action
            icon="trash"
            label={texts[ServerTextKey.DELETE]}
            color={MyColors.redAlt}
            onPress={onDelete}
          />
        </View>
      </View>
      {name.isSaving ? (
        <MySpinner color={MyColors.white} style={styles.saving} />
      ) : (
        <ModalButtonContainer buttonThreeTitle={texts[ServerTextKey.CLOSE]} buttonThreeOnPress={onClose} />
      )}
    </ModalViewContainer>
  );
}

/** The name as typed, and as saved: after a failure the same text can be submitted again. */
function useReplayName(title: string, save: (name: string) => Promise<boolean>) {
  const [given, setGiven] = useState(title);
  const [saved, setSaved] = useState(title);
  const [text, type] = useState(title);
  const [isEditing, setIsEditing] = useState(false);
  const [isSaving, setIsSaving] = useState(false);
  if (title !== given) {
    setGiven(title);
    setSaved(title);
    type(title);
  }

  // On Android the keyboard's own button ends the edit. It also hides after a submission, which stays.
  const keyboardHidden = useEffectEvent(() => {
    if (!isEditing) return;
    setIsEditing(false);
    type(saved);
  });
  useEffect(() => {
    if (device.os !== 'android') return;
    return keyboard.onChange((height) => {
      if (height === 0) keyboardHidden();
    });
  }, []);

  const submit = async () => {
    if (!isEditing) return;
    setIsEditing(false);
    const trimmed = text.trim();
    if (!trimmed) type(saved);
    if (!trimmed || trimmed === saved) return;
    setIsSaving(true);
    if (await save(text)) setSaved(text);
    setIsSaving(false);
  };
  const toggleEditing = () => {
    // Only a submitted name counts; as the title, another would look saved.
    if (isEditing) type(saved);
    setIsEditing(!isEditing);
  };
  return { text, type, isEditing, isSaving, submit, toggleEditing };
}

type ActionProps = Pick<ComponentProps<typeof Pressable>, 'onPress'> & {
  icon: ComponentProps<typeof FontAwesome>['name'];
  label: string;
  color?: string;
  children?: React.ReactNode;
};

function Action({ icon, label, color = MyColors.white, onPress, children }: ActionProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      style={({ pressed }) => [styles.action, { borderColor: color }, pressed && styles.pressed]}
      onPress={onPress}
    >
      <FontAwesome name={icon} size={18} color={color} />
      <MyText style={[styles.actionText, { color }]}>{label}</MyText>
      {children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pen: { position: 'absolute', top: 15, right: 15, zIndex: 1 },
  title: { width: '80%' },
  field: { width: '80%' },
  name: { color: MyColors.white, textAlign: 'center' },
  video: {
    maxWidth: '100%',
    marginTop: 12,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: MyColors.black,
  },
  poster: { color: MyColors.white, fontSize: ThemeFontSizes.Large },
  actions: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    gap: 8,
    padding: 10,
  },
  action: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 40,
    paddingHorizontal: 8,
    borderWidth: 1.5,
    borderRadius: 10,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  pressed: { opacity: 0.6 },
  actionText: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
  reward: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  saving: { marginTop: 15 },
});
