/*
 * A dialog that names the level a course requires and shows the player's progress towards their
 * own next level. The parent holds the visibility and the figures, and the component keeps no
 * state. Whichever way the dialog is dismissed, onFinish is called and the parent has to set
 * isVisible to false.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { DialogLayer } from '@/ui/DialogLayer';
import { LevelMeter } from '@/ui/LevelMeter';
import { MyText } from '@/ui/MyText';
import { PanelLayer } from '@/ui/PanelLayer';

type Props = {
  isVisible: boolean;
  /**
   * Passed both to the dialog as its close request and to the panel inside it, so the two ways out
   * end in the same place.
   */
  onFinish: () => void;
  /**
   * The level already reached. The meter gets this plus one as its target.
   */
  userLevel: number;
  /** Experience gained inside the level. */
  userMadeXP: number;
  /** Experience that the whole level takes. */
  userNextLevelXP: number;
  /**
   * Goes into the message alone and not into the meter. A player on level 3 facing a requirement
   * of 7 reads 7 in the text, while the meter leads to level 4.
   */
  courseLevelRequirement: number;
};

/** How far the player is on the way to the level that a course asks for. */
export function UnlockLevelModal({
  isVisible,
  onFinish,
  userLevel,
  userMadeXP,
  userNextLevelXP,
  courseLevelRequirement,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // Follows changes of the window, such as a rotation. On a window of 400 by 800 the panel is 280
  // wide and the card at least 240 high.
  const { width, height } = useWindowDimensions();
  return (
    <DialogLayer animationType="fade" visible={isVisible} onRequestClose={onFinish}>
      <PanelLayer dim={0.3} onClose={onFinish} style={{ width: 0.7 * width }}>
        <LinearGradient
          colors={['#be4cff', '#7a28ce', '#be4cff']}
          style={[styles.card, { minHeight: 0.3 * height }]}
        >
          <View style={styles.message}>
            <MaterialCommunityIcons name="lock-open-variant" size={75} color="#FFC83D" />
            <MyText numberOfLines={3} adjustsFontSizeToFit style={styles.messageText}>
              {fillText(texts[ServerTextKey.REACH_LEVEL_X_UNLOCK], courseLevelRequirement)}
            </MyText>
          </View>
          <LevelMeter
            madeXP={userMadeXP}
            levelXP={userNextLevelXP}
            nextLevel={userLevel + 1}
            style={styles.meter}
          />
        </LinearGradient>
      </PanelLayer>
    </DialogLayer>
  );
}

/**
 * The message text has half of the row beside the icon, and shrinks when three lines are not
 * enough at the large size.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', justifyContent: 'space-evenly', gap: 15, padding: 15, borderRadius: 15 },
  message: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  messageText: {
    width: '50%',
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
  meter: { width: '92%' },
});
