/*
 * Lines up the app's buttons in their variants: with and without subtitle or icon, disabled,
 * loading, shining and in unusual sizes. Pressing any of them has no effect beyond the button's
 * own feedback, as the handlers are empty. FlatButtons covers the simpler kinds and GameButtons
 * the raised one, and both are rendered by Gallery under those names.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, View } from 'react-native';
import { MyColors } from '@/domain/Theme';
import {
  BlueButton,
  GreenButton,
  MultiLineTextButton,
  MultiLineTitleButton,
  RedButton,
  TextButton,
  YellowButton,
} from '@/ui/Buttons';
import { GameButton } from '@/ui/GameButton';
import { MyButton } from '@/ui/MyButton';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { ShineButton } from '@/ui/ShineButton';

/**
 * An empty handler rather than none, so that a button which reacts to having onPress looks as it
 * would in use.
 */
const noop = () => {};
/**
 * One element serves several buttons. React elements are immutable descriptions, so each place
 * that renders it gets its own instance.
 */
const star = <FontAwesome name="star" size={22} color={MyColors.white} />;

/**
 * The long title on the red button tests how text fits. The disabled and loading buttons have no
 * handler, nor does the second shine button. Both shines run between -230 and 230, and the shine's
 * height rises from 50 to 60 for the button with a second line.
 */
export function FlatButtons() {
  return (
    <View style={styles.column}>
      <GreenButton title="Claim" onPress={noop} />
      <GreenButton title="Play again" subTitle="Costs 40 tokens" icon={star} onPress={noop} />
      <GreenButton title="Not now" disabled containerStyle={styles.gray} />
      <GreenButton title="Sending" loading />
      <RedButton title="Leave the match and lose the stake" onPress={noop} />
      <BlueButton title="Watch" icon={star} onPress={noop} />
      <YellowButton title="Yellow" onPress={noop} />
      <TextButton title="Maybe later" onPress={noop} />
      <MultiLineTextButton title="Two lines" subTitle="of one size" onPress={noop} />
      <MultiLineTitleButton title="Grows with its title" onPress={noop} />
      <ShineButton title="Shine" startPos={-230} endPos={230} shineHeight={50} onPress={noop} />
      <ShineButton
        title="Shine"
        subTitle="with a second line"
        startPos={-230}
        endPos={230}
        shineHeight={60}
      />
      <MyButton onPress={noop} style={styles.gap}>
        {star}
        <MyText style={styles.text}>A plain row</MyText>
      </MyButton>
      <MySpinner color={MyColors.white} />
    </View>
  );
}

/**
 * Runs GameButton through its default colours, custom ones, a red dot and the disabled state, then
 * its Shine variant. The last two change the shape: one is 200 high and the other has no shadow,
 * which shows whether the layout copes with both.
 */
export function GameButtons() {
  return (
    <View style={styles.column}>
      <GameButton onPress={noop}>
        <MyText style={styles.title}>Play</MyText>
      </GameButton>
      <GameButton
        onPress={noop}
        showRedDotIndicator
        colorPrimary={MyColors.orange}
        colorShadow={MyColors.darkOrange}
      >
        <MyText style={styles.title}>News</MyText>
      </GameButton>
      <GameButton disabled>
        <MyText style={styles.title}>Disabled</MyText>
      </GameButton>
      <GameButton.Shine
        shine
        gradientColors={['#28ff42', '#119f08']}
        colorShadow={MyColors.greenPressed}
        colorBackdrop="rgba(0, 0, 0, 0.3)"
        onPress={noop}
      >
        <MyText style={styles.title}>Claim</MyText>
      </GameButton.Shine>
      <GameButton.Shine shine style={styles.tall} onPress={noop}>
        <MyText style={styles.title}>Tall</MyText>
      </GameButton.Shine>
      <GameButton shadowHeight={0} style={styles.low} onPress={noop}>
        <MyText style={styles.title}>Flat</MyText>
      </GameButton>
    </View>
  );
}

/**
 * The title's font is chosen by its family name, which must match the name it was loaded under.
 * Gallery draws no section before its fonts are loaded.
 */
const styles = StyleSheet.create({
  column: { gap: 10 },
  gray: { backgroundColor: MyColors.gray },
  gap: { gap: 10 },
  text: { color: MyColors.white },
  title: { fontFamily: 'Overpass-ExtraBold', fontSize: 26, color: MyColors.white },
  tall: { width: 100, height: 200 },
  low: { height: 50 },
});
