import { StyleSheet, View } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';
import { MyTextArea, MyTextInput, MyTextInputCounter } from '@/ui/MyTextInput';

export function Texts() {
  return (
    <View style={styles.column}>
      <MyText style={styles.text}>The base text</MyText>
      <MyText style={styles.text} numberOfLines={1} adjustsFontSizeToFit>
        A line that is far too long for a phone shrinks until it fits its room
      </MyText>
      <MyTextInput
        label="Email"
        placeholder="name@example.com"
        keyboardType="email-address"
        style={styles.input}
      />
      <MyTextInputCounter
        label="Username"
        defaultValue="PiotrTheGreat"
        counterLength={13}
        counterMax={20}
        style={styles.input}
      />
      <MyTextArea placeholder="Tell us more" numberOfLines={3} style={styles.area} />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 16 },
  text: { fontSize: 20, color: MyColors.white },
  input: { color: MyColors.white },
  area: { borderRadius: 10, backgroundColor: MyColors.white },
});
