/*
 * Draws the top of the player's own profile: the avatar beside a column of name, email, joining
 * date and level meter. The user comes from an atom and the level from the props, so each line has
 * its own condition and the header can be drawn before either is known. Avatar and meter both lead
 * to onShowLevel.
 */
import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userDataStateAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { UserIsInRole } from '@/domain/utils/validation';
import { OwnAvatar } from '@/shell/OwnAvatar';
import { OwnName } from '@/shell/OwnName';
import type { useOwnLevel } from '@/shell/useOwnLevel';
import { LevelMeter } from '@/ui/LevelMeter';
import { MyText } from '@/ui/MyText';
import { usePop } from '@/ui/usePop';
import { GolfingSince } from './GolfingSince';

/**
 * The result of useOwnLevel is spread into the props, so a change to what that hook returns also
 * changes what this component must be given.
 */
type Props = ReturnType<typeof useOwnLevel> & { onShowLevel: () => void };

/** Who the player is, and how far the next level is. */
export function ProfileHeader({ level, wayUp, onShowLevel }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const user = useAtomValue(userDataStateAtom)?.user;
  const { pop, popStyle } = usePop();
  // Used by the meter only, because popStyle is applied there; the avatar calls onShowLevel
  // directly.
  const showLevel = () => {
    pop();
    onShowLevel();
  };
  // The meter has three cases. An unknown level keeps an empty box, a known level with a next one
  // shows the bar, and a known level without a next one shows neither.
  return (
    <View style={styles.header}>
      <OwnAvatar level={level} onPress={onShowLevel} />
      <View style={styles.column}>
        {!!user?.username && <OwnName paddingRight={5} />}
        {UserIsInRole('VerifiedUser', user?.userRoles ?? []) && (
          <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1.2} style={styles.email}>
            {user?.email}
          </MyText>
        )}
        {!!user?.dateCreated && <GolfingSince date={user.dateCreated} />}
        {/* The bar's room, so that it moves nothing when it comes. */}
        {level == null && <View style={styles.meter} />}
        {wayUp?.nextLevel != null && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={`${wayUp.madeXP}/${wayUp.levelXP} ${texts[ServerTextKey.MAKES]}`}
            hitSlop={{ top: 10, right: 25, bottom: 10, left: 15 }}
            style={styles.meter}
            onPress={showLevel}
          >
            <Animated.View style={popStyle}>
              <LevelMeter madeXP={wayUp.madeXP} levelXP={wayUp.levelXP} nextLevel={wayUp.nextLevel} />
            </Animated.View>
          </Pressable>
        )}
      </View>
    </View>
  );
}

/**
 * The empty box and the real meter share the meter style, 26 high with 10 above. Giving one of
 * them a different size would make the column jump when the level arrives.
 */
const styles = StyleSheet.create({
  // The level hangs over the picture's lower edge.
  header: { flexDirection: 'row', alignItems: 'center', gap: 15, marginTop: 10, marginBottom: 35 },
  column: { flex: 1, gap: 4 },
  email: { color: MyColors.white, fontSize: ThemeFontSizes.Medium },
  meter: { height: 26, marginTop: 10, marginLeft: 15, marginRight: 22 },
});
