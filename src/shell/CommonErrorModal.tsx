import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { MultiLineTitleButton, TextButton } from '@/ui/Buttons';
import { ErrorMessage, type ErrorMessageProps } from '@/ui/ErrorMessage';
import { MyModal } from '@/ui/MyModal';

type Props = Omit<ComponentProps<typeof MyModal>, 'children'> &
  ErrorMessageProps & {
    buttonText?: string;
    onButtonPress?: () => void;
    button2Text?: string;
    onButton2Press?: () => void;
  };

/** Stands in the player's way until the cause is gone. */
export function CommonErrorModal({
  title,
  mainText,
  image,
  buttonText,
  onButtonPress,
  button2Text,
  onButton2Press,
  ...modal
}: Props) {
  return (
    <MyModal {...modal}>
      <View style={styles.body}>
        <ErrorMessage title={title} mainText={mainText} image={image} mascotHeight={180} />
        <MultiLineTitleButton title={buttonText} onPress={onButtonPress} />
        {!!button2Text && <TextButton title={button2Text} onPress={onButton2Press} />}
      </View>
    </MyModal>
  );
}

const styles = StyleSheet.create({ body: { padding: 20 } });
