/*
 * Draws the player's picture with the level badge as one button, which screen readers announce
 * with the text for next-level prizes. The picture comes from the stored display data, whereas the
 * level and what a press leads to are the caller's.
 */
import { useAtomValue } from 'jotai';
import { Pressable } from 'react-native';
import Animated from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userDisplayAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { AvatarLevel } from '@/ui/AvatarLevel';
import { looksOf } from '@/ui/looksOf';
import { usePop } from '@/ui/usePop';

type Props = { level?: number | null; onPress: () => void };

/** The player's own picture and level. */
export function OwnAvatar({ level, onPress }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { avatarImage } = looksOf(useAtomValue(userDisplayAtom));
  const { pop, popStyle } = usePop();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={texts[ServerTextKey.NEXT_LEVEL_PRIZES]}
      hitSlop={{ bottom: 25 }}
      onPress={() => {
        // The pop's style sits on the inner animated view, so the pressable around it keeps its
        // own place and size.
        pop();
        onPress();
      }}
    >
      <Animated.View style={popStyle}>
        <AvatarLevel
          radius={70}
          avatarImage={avatarImage}
          width={60}
          height={52}
          levelValue={level}
          borderWidth={6}
          hasLVLText
        />
      </Animated.View>
    </Pressable>
  );
}
