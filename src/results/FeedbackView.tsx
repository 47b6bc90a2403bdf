/*
 * Draws the feedback page after a round: a title, an error if there is one, a text field and, for
 * a round that was not cancelled, the stars. The comment, the rating and the sending state belong
 * to the parent, so this view only picks the texts and reports changes through the setters. While
 * the feedback is being sent, a spinner replaces the whole form.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller';
import type { ServerTextDict } from '@/domain/defaultServerText';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY, MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { ErrorIconText } from '@/ui/ModalParts';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { MyTextArea } from '@/ui/MyTextInput';
import { StarRating } from './feedback/StarRating';

type Props = {
  serverTextDict: ServerTextDict;
  feedbackComment: string;
  setFeedbackComment: (comment: string) => void;
  starRating?: number;
  setStarRating: (rating: number) => void;
  submitting: boolean;
  error: string;
  lastRoundWasCancelled: boolean;
  userHasEmail: boolean;
  hasRoundAggregateError?: boolean;
  isCancelledByServer?: boolean;
};

/** A comment and stars; the pager sends them. */
export function FeedbackView({
  serverTextDict: texts,
  feedbackComment,
  setFeedbackComment,
  starRating,
  setStarRating,
  submitting,
  error,
  lastRoundWasCancelled,
  userHasEmail,
  hasRoundAggregateError,
  isCancelledByServer,
}: Props) {
  // Height of the visible page, from which the text field takes 22 percent. It is 0 until the
  // first layout, when the field's minimum of 110 applies; a page of 600 gives 132.
  const [pageHeight, setPageHeight] = useState(0);
  // The form is unmounted here, yet what was typed and rated survives in the parent and is back if
  // sending ends with an error.
  if (submitting) {
    return (
      <View style={styles.submitting}>
        <MySpinner color={MyColors.white} />
        <MyText style={styles.large}>{texts[ServerTextKey.SUBMITTING_FEEDBACK]}</MyText>
      </View>
    );
  }

  // A round that the server cancelled gets the usual description, though its title still says
  // cancelled and the stars stay away. The aggregate error therefore changes the text only when
  // the player cancelled.
  const cancelledByPlayer = lastRoundWasCancelled && !isCancelledByServer;
  const description = !cancelledByPlayer
    ? ServerTextKey.FEEDBACK_DESCRIPTION_TEXT
    : hasRoundAggregateError
      ? ServerTextKey.FEEDBACK_ROUND_ERROR_TEXT
      : ServerTextKey.FEEDBACK_CANCELLED_DESCRIPTION_TEXT;
  const title = lastRoundWasCancelled
    ? ServerTextKey.FEEDBACK_CANCELLED_TITLE_TEXT
    : ServerTextKey.FEEDBACK_TITLE_TEXT;
  // Serves as the field's placeholder, so it is seen only while the comment is empty.
  const hint = userHasEmail
    ? ServerTextKey.FEEDBACK_TEXT_INPUT_HINT_TEXT
    : ServerTextKey.FEEDBACK_DEFAULT_TEXT_NO_EMAIL;
  // Handled taps let a star be pressed while the keyboard is open, without a first tap that merely
  // closes it.
  return (
    <KeyboardAwareScrollView
      bottomOffset={100}
      keyboardShouldPersistTaps="handled"
      style={styles.page}
      contentContainerStyle={styles.form}
      onLayout={({ nativeEvent }) => setPageHeight(nativeEvent.layout.height)}
    >
      <MyText accessibilityRole="header" style={styles.title}>
        {texts[title]}
      </MyText>
      <ErrorIconText message={error} />
      <MyText style={styles.description}>{texts[description]}</MyText>
      <MyTextArea
        value={feedbackComment}
        onChangeText={setFeedbackComment}
        placeholder={texts[hint]}
        placeholderTextColor={MyColors.gray}
        accessibilityLabel={texts[description]}
        style={[styles.comment, { height: 0.22 * pageHeight }]}
      />
      {!lastRoundWasCancelled && <StarRating selectedRating={starRating} setSelectedRating={setStarRating} />}
    </KeyboardAwareScrollView>
  );
}

/**
 * The const assertion keeps 'center' a literal, which the text style's type demands once this is
 * spread into the entries below.
 */
const white = { color: MyColors.white, textAlign: 'center' } as const;
const styles = StyleSheet.create({
  submitting: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 15 },
  large: { ...white, fontSize: ThemeFontSizes.Large },
  page: { flex: 1 },
  form: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 15, padding: 15 },
  title: { ...white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.ExtraLarge },
  description: { ...white, width: '90%', fontSize: ThemeFontSizes.Medium },
  comment: {
    width: '100%',
    minHeight: 110,
    borderRadius: 10,
    backgroundColor: MyColors.white,
    color: MyColors.black,
    fontFamily: MY_FONT_FAMILY,
    fontSize: ThemeFontSizes.Medium,
    textAlignVertical: 'top',
  },
});
