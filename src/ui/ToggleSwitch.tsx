import { createContext, type ReactNode, useContext, useMemo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { MyText } from './MyText';
import { SoundId, Sounds } from './Sounds';
import { useSoundPlayer } from './useSoundPlayer';

type OptionId = string | number;

type ToggleSwitchContext = { activeId: OptionId; handleClick: (id: OptionId) => void };
export const toggleSwitchContext = createContext<ToggleSwitchContext>({
  activeId: '',
  handleClick: () => {},
});

type Props<Id extends OptionId> = { activeId: Id; setActiveId: (id: Id) => void; children?: ReactNode };

/** Shares the active option with its buttons; the screen owns it. */
export function ToggleSwitch<Id extends OptionId>({ activeId, setActiveId, children }: Props<Id>) {
  const { playSound } = useSoundPlayer();
  const value = useMemo(
    () => ({
      activeId,
      handleClick: (id: OptionId) => {
        void playSound(Sounds[SoundId.MatchmakingSwoosh]);
        // The buttons inside carry ids of the same kind as the active one.
        setActiveId(id as Id);
      },
    }),
    [activeId, setActiveId, playSound],
  );
  return <toggleSwitchContext.Provider value={value}>{children}</toggleSwitchContext.Provider>;
}

export function ToggleSwitchWrapper({ children }: { children?: ReactNode }) {
  return (
    <View accessibilityRole="tablist" style={styles.frame}>
      {children}
    </View>
  );
}

export function ToggleSwitchButton({ id, label }: { id: OptionId; label: string }) {
  const { activeId, handleClick } = useContext(toggleSwitchContext);
  const active = id === activeId;
  return (
    <Pressable
      android_disableSound
      accessibilityRole="tab"
      aria-selected={active}
      onPress={() => handleClick(id)}
      style={({ pressed }) => [styles.option, active && styles.active, pressed && styles.pressed]}
    >
      <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.label}>
        {label}
      </MyText>
    </Pressable>
  );
}

ToggleSwitch.ButtonWrapper = ToggleSwitchWrapper;
ToggleSwitch.Button = ToggleSwitchButton;

const styles = StyleSheet.create({
  frame: {
    flexDirection: 'row',
    borderWidth: 2,
    borderRadius: 10,
    borderColor: MyColors.white,
    backgroundColor: 'rgba(0, 0, 0, 0.15)',
  },
  option: {
    flexGrow: 1,
    flexBasis: 0,
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 7,
  },
  pressed: { backgroundColor: 'rgba(255, 255, 255, 0.25)' },
  active: { backgroundColor: MyColors.orange },
  label: { color: MyColors.white, fontSize: 14, fontFamily: MY_FONT_FAMILY_BOLD, textAlign: 'center' },
});
