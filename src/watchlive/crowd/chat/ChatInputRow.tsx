import FontAwesome5 from '@expo/vector-icons/FontAwesome5';
import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { memo, type ReactNode, type Ref } from 'react';
import { Pressable, StyleSheet, TextInput, View } from 'react-native';
import Animated, { FadeInLeft, FadeInRight, FadeOutLeft, FadeOutRight } from 'react-native-reanimated';
import GiftBoxIcon from '@/artwork/GiftBoxIcon';
import SmileyIcon from '@/artwork/SmileyIcon';
import type { ServerTextDict } from '@/domain/defaultServerText';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY, MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { DEFAULT_MAX_SCALE, MyText } from '@/ui/MyText';
import { PriorityQueueOpenButton } from '../fastLane/PriorityQueueOpenButton';
import { OUTCOME_COLORS } from '../predictions/outcomeColors';

const LONGEST_MESSAGE = 120;
export const INPUT_ROW_HEIGHT = 50;

type InputRowAddons = {
  closeArrow: boolean;
  predefinedMessages: boolean;
  chatGifts: boolean;
  prediction: boolean;
  prio: boolean;
};

type Props = {
  ref?: Ref<TextInput>;
  visibleInputRowAddons: InputRowAddons;
  messageInput: string;
  onInputChange: (text: string) => void;
  sendChatMessage: (text: string) => void;
  onPressDownArrow: () => void;
  onPressPredefinedMessages: () => void;
  onPressChatGiftButton: () => void;
  onPressPredictionButton: () => void;
  openPriority: () => void;
  callerPosition?: number;
  serverTextDict: ServerTextDict;
};

/** Where the player writes, and what else there is to do in a crowd. */
export const ChatInputRow = memo(function ChatInputRow({
  ref,
  visibleInputRowAddons: addons,
  messageInput,
  onInputChange,
  sendChatMessage,
  onPressDownArrow,
  onPressPredefinedMessages,
  onPressChatGiftButton,
  onPressPredictionButton,
  openPriority,
  callerPosition,
  serverTextDict,
}: Props) {
  const invitation = `${capitalizeEachWord(serverTextDict[ServerTextKey.TYPE_MESSAGE])}...`;
  return (
    <View style={styles.row}>
      {addons.closeArrow && (
        <Addon isLeft label={serverTextDict[ServerTextKey.CLOSE]} onPress={onPressDownArrow}>
          <Ionicons name="chevron-down-circle-outline" size={34} color={MyColors.white} />
        </Addon>
      )}
      <View style={styles.field}>
        <TextInput
          ref={ref}
          value={messageInput}
          onChangeText={onInputChange}
          onSubmitEditing={({ nativeEvent }) => sendChatMessage(nativeEvent.text)}
          placeholder={invitation}
          placeholderTextColor="transparent"
          maxLength={LONGEST_MESSAGE}
          spellCheck={false}
          autoCorrect={false}
          autoComplete="off"
          importantForAutofill="no"
          returnKeyType="send"
          blurOnSubmit={false}
          maxFontSizeMultiplier={DEFAULT_MAX_SCALE}
          style={styles.input}
        />
        {!messageInput && (
          <View aria-hidden style={styles.invitation}>
            <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.text}>
              {invitation}
            </MyText>
          </View>
        )}
      </View>
      {addons.predefinedMessages && (
        <Addon label="Quick messages" onPress={onPressPredefinedMessages}>
          <SmileyIcon width={33} height={33} />
        </Addon>
      )}
      {addons.chatGifts && (
        <Addon label="Gifts" onPress={onPressChatGiftButton}>
          <GiftBoxIcon width={29} height={29} />
        </Addon>
      )}
      {addons.prediction && (
        <Addon label={serverTextDict[ServerTextKey.STAT_TYPE_PREDICTION]} onPress={onPressPredictionButton}>
          <LinearGradient colors={OUTCOME_COLORS} style={styles.scale}>
            <FontAwesome5 name="balance-scale" size={16} color={MyColors.white} />
          </LinearGradient>
        </Addon>
      )}
      {addons.prio && (
        <Addon label="Fast lane" onPress={openPriority}>
          <View style={styles.stopwatch}>
            <PriorityQueueOpenButton callerPosition={callerPosition} />
          </View>
        </Addon>
      )}
    </View>
  );
});

type AddonProps = { label: string; isLeft?: boolean; onPress: () => void; children: ReactNode };

function Addon({ label, isLeft = false, onPress, children }: AddonProps) {
  return (
    <Animated.View
      entering={(isLeft ? FadeInLeft : FadeInRight).duration(200)}
      exiting={(isLeft ? FadeOutLeft : FadeOutRight).duration(150)}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={label}
        hitSlop={4}
        onPress={onPress}
        style={({ pressed }) => [styles.addon, pressed && styles.pressed]}
      >
        {children}
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: INPUT_ROW_HEIGHT,
    paddingHorizontal: 12,
    overflow: 'hidden',
  },
  field: { flex: 1, minWidth: 0 },
  input: {
    height: 38,
    paddingHorizontal: 14,
    paddingVertical: 0,
    borderRadius: 19,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.5)',
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY,
    // Smaller letters would make phone browsers zoom in.
    fontSize: 16,
  },
  // The field's own placeholder would be cut off beside many buttons; this one shrinks.
  invitation: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'center',
    paddingHorizontal: 15,
    pointerEvents: 'none',
  },
  text: { color: MyColors.white, fontSize: 16 },
  addon: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  scale: { width: 34, height: 34, borderRadius: 17, alignItems: 'center', justifyContent: 'center' },
  stopwatch: { top: 3 },
});
