/*
 * Draws a pill with a lock and either a countdown to the opening or, if that is far off, two lines
 * without a time. The end of the countdown sets a flag, the flag is rendered, and only then does
 * an effect tell the parent.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { RotateOutUpRight } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { MyTimeCounter } from '@/ui/MyTimeCounter';
import { isFarOff } from '../courseLocks';

type Props = {
  /** When the course opens, in ms since 1970. */
  until: number;
  /**
   * Called once the countdown has run out. The far-off form has no countdown and so never calls
   * it.
   */
  onFinish: () => void;
  containerStyle?: StyleProp<ViewStyle>;
};

/** In place of a course's prize until it opens. */
export default function ListItemUnlockTimer({ until, onFinish, containerStyle }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // A plain function that returns an element, so the texts of both forms share one look.
  const line = (key: ServerTextKey) => (
    <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.text}>
      {capitalizeEachWord(texts[key])}
    </MyText>
  );

  // It turns away only where it has run out, not where a recycled tile shows another course.
  const [isOver, setIsOver] = useState(false);
  // Reads the newest onFinish when it runs. The effect need not depend on a callback that the
  // parent makes anew on each render.
  const finish = useEffectEvent(onFinish);
  // The parent removes this view in answer to onFinish. Calling it straight from the counter could
  // unmount the view while exiting is still undefined, and the turn would not play. Since isOver
  // never goes back to false, the call happens once per mount.
  useEffect(() => {
    if (isOver) finish();
  }, [isOver]);

  return (
    <Animated.View exiting={isOver ? RotateOutUpRight : undefined} style={containerStyle}>
      <LinearGradient colors={['#ff5fa8', '#900AC8']} style={styles.pill}>
        <MaterialCommunityIcons name="lock" size={22} color={MyColors.white} />
        <View style={styles.lines}>
          {isFarOff(until) ? (
            <>
              {line(ServerTextKey.NEXT_EVENT)}
              {line(ServerTextKey.COMING_SOON)}
            </>
          ) : (
            <>
              {line(ServerTextKey.UNLOCKS_IN)}
              <MyTimeCounter
                endsAt={until}
                size={12}
                showSeparator
                digitStyle={styles.digits}
                digitTxtStyle={styles.text}
                separatorStyle={styles.text}
                onFinish={() => setIsOver(true)}
              />
            </>
          )}
        </View>
      </LinearGradient>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 5,
    paddingHorizontal: 10,
    borderRadius: 22,
  },
  lines: { flexShrink: 1, alignItems: 'center' },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 12 },
  digits: { backgroundColor: 'transparent', paddingHorizontal: 0 },
});
