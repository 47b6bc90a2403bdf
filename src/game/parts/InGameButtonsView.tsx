import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { GameScreenZIndexEnum } from '../round/gameState';
import type { InGameButtonsViewProps } from '../round/viewTypes';

export const IN_GAME_MENU_BUTTON_WIDTH = 50;
export const IN_GAME_MENU_BUTTON_HEIGHT = 50;
export const IN_GAME_MENU_BOTTOM_HORIZONTAL_GAP = 5;

export function InGameButtonsView({
  top,
  topGap,
  shouldMenuButtonVisible,
  gameMenuToggle,
  topographyButtonVisible,
  hasTopography,
  onPressTopographyButton,
}: InGameButtonsViewProps) {
  const texts = useAtomValue(serverTextDictAtom);
  const insets = useSafeAreaInsets();
  const bottom = Math.max(topGap, insets.bottom + IN_GAME_MENU_BOTTOM_HORIZONTAL_GAP);
  return (
    <>
      {shouldMenuButtonVisible && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={texts[ServerTextKey.CANCEL_ROUND]}
          onPress={gameMenuToggle}
          style={({ pressed }) => [styles.square, { top }, pressed && styles.pressed]}
        >
          <FontAwesome name="close" size={ThemeFontSizes.Large} color={MyColors.white} />
        </Pressable>
      )}
      {topographyButtonVisible &&
        (hasTopography ? (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={`${texts[ServerTextKey.VIEW]} ${texts[ServerTextKey.SLOPES]}`}
            onPress={onPressTopographyButton}
            style={({ pressed }) => [styles.square, { bottom }, pressed && styles.pressed]}
          >
            <Image source={slopes} resizeMode="contain" style={styles.slopes} />
          </Pressable>
        ) : (
          <View style={[styles.square, { bottom }]}>
            <Image
              source={flat}
              accessibilityLabel={`${texts[ServerTextKey.NO]} ${texts[ServerTextKey.SLOPES]}`}
              resizeMode="contain"
              style={styles.flat}
            />
          </View>
        ))}
    </>
  );
}

const slopes = require('../../assets/slopes-no-text-compressed.png');
const flat = require('../../assets/flat-slope-icon.png');

const styles = StyleSheet.create({
  square: {
    position: 'absolute',
    right: IN_GAME_MENU_BOTTOM_HORIZONTAL_GAP,
    width: IN_GAME_MENU_BUTTON_WIDTH,
    height: IN_GAME_MENU_BUTTON_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 3,
    borderRadius: 12,
    borderColor: MyColors.white,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
    zIndex: GameScreenZIndexEnum.InGameButtonsMenu,
  },
  pressed: { opacity: 0.9 },
  slopes: { width: 50, height: 50 },
  flat: { width: 34, height: 34 },
});
