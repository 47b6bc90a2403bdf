/*
 * Holds the replay search and draws its field. The hook is called by the component that owns the
 * tabs, which hands the result to the field, so the text survives when the field is taken away.
 * Each keystroke goes into a ref, and only submitting changes state and so redraws the owner with
 * a new search.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useFocusEffect } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { useCallback, useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { backButton } from '@/platform/backButton';
import { MyTextInput } from '@/ui/MyTextInput';

/** What was typed counts once it is submitted; the back button takes it away before it leaves the screen. */
export function useReplaySearch(isShown: boolean) {
  const [submitted, submit] = useState('');
  // Not state: typing draws nothing anew but the field itself.
  const typed = useRef('');
  const field = useRef<TextInput>(null);

  useFocusEffect(
    useCallback(() => {
      // Without a visible search the back button is left alone. Otherwise the handler lasts until
      // the screen loses focus or the search is hidden, as the result of onPress is handed back
      // for the cleanup.
      if (!isShown) return;
      return backButton.onPress(() => {
        // Tests the typed text rather than the submitted one, so words that were never submitted
        // are cleared first, too.
        if (!typed.current) return false;
        typed.current = '';
        // The field keeps its own text, so emptying the ref alone would leave the old words on
        // screen.
        field.current?.clear();
        submit('');
        return true;
      });
    }, [isShown]),
  );
  return { submitted, submit, typed, field };
}

type Props = { search: ReturnType<typeof useReplaySearch>; onFocus: () => void };

/**
 * A field that is mounted again starts from typed.current and so shows what was written before.
 */
export function ReplaySearch({ search: { typed, field, submit }, onFocus }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const hint = capitalizeEachWord(texts[ServerTextKey.ENTER_REPLAY_NAME]);
  return (
    <View style={styles.bar}>
      <FontAwesome name="search" size={18} color={MyColors.white} style={styles.icon} />
      <MyTextInput
        ref={field}
        containerStyle={styles.field}
        style={styles.text}
        accessibilityLabel={hint}
        placeholder={hint}
        placeholderTextColor={MyColors.offWhite}
        autoCorrect={false}
        returnKeyType="done"
        defaultValue={typed.current}
        onChangeText={(text) => {
          typed.current = text;
        }}
        onSubmitEditing={({ nativeEvent }) => submit(nativeEvent.text)}
        onFocus={onFocus}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'flex-end', gap: 10, marginTop: 8, paddingHorizontal: 8 },
  icon: { marginBottom: 12 },
  field: { flex: 1 },
  text: { color: MyColors.white },
});
