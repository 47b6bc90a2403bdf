import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { Image, Modal, StyleSheet, useWindowDimensions, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { LevelView } from '@/ui/LevelView';
import { MyText } from '@/ui/MyText';
import { PanelLayer } from '@/ui/PanelLayer';

const mascot = require('../../../assets/roozleFace.png');

type Props = {
  isVisible: boolean;
  onFinish: () => void;
  userLevel: number;
  /** Experience gained inside the level. */
  userMadeXP: number;
  /** Experience that the whole level takes. */
  userNextLevelXP: number;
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
  const { width, height } = useWindowDimensions();
  const filled = `${Math.min(100, Math.max(0, (userMadeXP / userNextLevelXP) * 100))}%` as const;
  return (
    <Modal transparent animationType="fade" visible={isVisible} onRequestClose={onFinish}>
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
          <View style={styles.bar}>
            <View style={styles.track}>
              <View style={[styles.fill, { width: filled }]} />
              <View style={[styles.gleam, { width: filled }]} />
            </View>
            <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.caption}>
              {`${userMadeXP}/${userNextLevelXP} ${texts[ServerTextKey.MAKES]}`}
            </MyText>
            <Image source={mascot} style={styles.mascot} />
            <View style={styles.level}>
              <LevelView width={45} height={32} borderWidth={3} levelValue={userLevel + 1} />
            </View>
          </View>
        </LinearGradient>
      </PanelLayer>
    </Modal>
  );
}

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
  bar: { width: '85%', height: 24, justifyContent: 'center' },
  track: {
    ...StyleSheet.absoluteFill,
    overflow: 'hidden',
    borderWidth: 1.5,
    borderRadius: 12,
    borderColor: MyColors.black,
    backgroundColor: MyColors.lightGray,
  },
  fill: { position: 'absolute', height: '100%', backgroundColor: '#fb6310' },
  gleam: { position: 'absolute', top: 3, height: 4, backgroundColor: '#fac06d' },
  caption: {
    marginHorizontal: 35,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Small,
    textAlign: 'center',
    textShadowColor: MyColors.black,
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 1,
  },
  mascot: { position: 'absolute', left: -12, width: 30, height: 30 },
  level: { position: 'absolute', right: -20, top: -8 },
});
