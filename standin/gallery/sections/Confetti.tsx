/*
 * Plays one confetti animation at a time; Next steps the index and wraps to 0 after the last, and
 * the changing key mounts a fresh overlay for each.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { BlueButton } from '@/ui/Buttons';
import { CONFETTI_ANIMATIONS_COUNT, ConfettiAnimationOverlay } from '@/ui/ConfettiAnimationOverlay';

export function Celebrations() {
  const [index, setIndex] = useState(0);
  return (
    <View style={{ height: 780 }}>
      <ConfettiAnimationOverlay key={index} selectedInTheHoleAnimationIndex={index} />
      <BlueButton
        title={`Next (${index})`}
        onPress={() => setIndex((index + 1) % CONFETTI_ANIMATIONS_COUNT)}
      />
    </View>
  );
}
