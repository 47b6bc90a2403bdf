import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { device } from '@/platform/device';
import { keyboard } from '@/platform/keyboard';

/** How far the screen gives way to the keyboard. Android moves it by itself, all but the tab bar's height. */
export function useKeyboardSpace(tabBarSpace: number) {
  const [space, setSpace] = useState(0);
  useFocusEffect(
    useCallback(() => {
      const stop = keyboard.onChange((height) => {
        if (device.os === 'ios' || height === 0) setSpace(height);
      });
      return () => {
        stop();
        setSpace(0);
      };
    }, []),
  );
  const fieldFocused = () => {
    if (device.os !== 'ios') setSpace(tabBarSpace);
  };
  return { space, fieldFocused };
}
