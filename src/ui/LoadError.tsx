import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { GreenButton, TextButton } from './Buttons';
import { ErrorMessage, ErrorText } from './ErrorMessage';

/** Below this the mascot would push the button out of sight. */
const ROOM_FOR_MASCOT = 240;

type Props = {
  onRetry: () => void;
  message?: string;
  /** A way out, where nothing around this view offers one. */
  onLeave?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** In place of what could not be loaded or shown. */
export function LoadError({ onRetry, message, onLeave, style }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [isLow, setIsLow] = useState(false);
  const text = message || texts[ServerTextKey.SOMETHING_WENT_WRONG];
  return (
    <ScrollView
      accessibilityRole="alert"
      alwaysBounceVertical={false}
      style={style}
      contentContainerStyle={styles.content}
      onLayout={({ nativeEvent }) => setIsLow(nativeEvent.layout.height < ROOM_FOR_MASCOT)}
    >
      {isLow ? <ErrorText>{text}</ErrorText> : <ErrorMessage mainText={text} mascotHeight={140} />}
      <View style={styles.buttons}>
        <GreenButton title={texts[ServerTextKey.TRY_AGAIN]} containerStyle={styles.retry} onPress={onRetry} />
        {onLeave && <TextButton title={texts[ServerTextKey.BACK]} onPress={onLeave} />}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
  // Many grounds are as green as the button.
  retry: { borderWidth: 1, borderColor: 'rgba(255, 255, 255, 0.6)' },
  buttons: { width: '100%', maxWidth: 300, gap: 10 },
});
