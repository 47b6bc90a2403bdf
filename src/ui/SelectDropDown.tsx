/*
 * Shows a header that opens and closes a searchable list, and reports the value of the row that is
 * pressed. The header and every row go through `toggle`, so opening, closing and choosing all
 * empty the search and put the keyboard away. The choice lives in this component alone: the parent
 * hears of it through `onChange` but cannot set or clear it. What is typed narrows `data` anew on
 * each render, and the list is keyed by the search text, so each change of it starts a fresh list.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { FlashList } from '@shopify/flash-list';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Pressable, StyleSheet, TextInput, View } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY, MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { keyboard } from '@/platform/keyboard';
import { DEFAULT_MAX_SCALE, MyText } from './MyText';
import { noteChange } from './strayTap';

/**
 * At the default height of 190 the search field takes 40, which leaves room for about three rows.
 */
const ROW_HEIGHT = 50;
const ICON_SIZE = 15;

type DropDownItem = { label: string; value: string };

type Props = {
  data: DropDownItem[];
  onChange: (value: string) => void;
  /** Shown until something is chosen. */
  labelText?: string;
  /** In the empty search field. */
  placeHolderText?: string;
  /** Height of the open list with its search field. */
  dropdownHeight?: number;
};

/** A list to choose one item from, with a search. It remembers the choice by its label. */
export function SelectDropDown({ data, onChange, labelText, placeHolderText, dropdownHeight = 190 }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // A label, not a value: rows are ticked by comparing labels, so these must differ for a single
  // tick. It is kept when `data` changes, even if no item bears it any more.
  const [chosen, setChosen] = useState<string>();
  const [search, setSearch] = useState('');
  const [isOpen, setIsOpen] = useState(false);

  const toggle = () => {
    noteChange();
    // Android gives the cursor of a field that goes to another one, which would take what is typed on.
    keyboard.dismiss();
    // The state outlives the search field, which is mounted only while the list is open. Without
    // this the next opening would still be filtered by the old text.
    setSearch('');
    setIsOpen(!isOpen);
  };
  // Rows exist only while the list is open, so `toggle` closes it here. Pressing the ticked row
  // again calls `onChange` once more with the same value.
  const choose = ({ label, value }: DropDownItem) => {
    toggle();
    setChosen(label);
    onChange(value);
  };
  // Both sides are put in capitals, so "pan" finds "Japan". Spaces are not trimmed: a single space
  // finds only labels that contain one.
  const wanted = search.toUpperCase();
  const visible = wanted ? data.filter(({ label }) => label.toUpperCase().includes(wanted)) : data;
  // Only null or undefined falls through to the next choice, so an empty `labelText` gives an
  // empty title, not the server's words.
  const title = chosen ?? labelText ?? capitalizeEachWord(texts[ServerTextKey.SELECT_ITEM]);
  return (
    <View style={styles.box}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={title}
        accessibilityState={{ expanded: isOpen }}
        style={[styles.header, isOpen && styles.openHeader]}
        onPress={toggle}
      >
        <MyText numberOfLines={1} style={styles.title}>
          {title}
        </MyText>
        <FontAwesome name={isOpen ? 'chevron-up' : 'chevron-down'} size={ICON_SIZE} color={MyColors.white} />
      </Pressable>
      {isOpen && (
        <Animated.View entering={FadeInDown.duration(150)} style={[styles.panel, { height: dropdownHeight }]}>
          <TextInput
            accessibilityLabel={placeHolderText}
            placeholder={placeHolderText}
            placeholderTextColor={MyColors.white}
            autoCorrect={false}
            maxFontSizeMultiplier={DEFAULT_MAX_SCALE}
            style={styles.search}
            value={search}
            onChangeText={setSearch}
          />
          <FlashList
            key={search}
            data={visible}
            keyExtractor={({ value, label }) => `${value} ${label}`}
            extraData={chosen}
            keyboardShouldPersistTaps="handled"
            nestedScrollEnabled
            ListEmptyComponent={<MyText style={styles.empty}>{texts[ServerTextKey.NO_RESULTS]}</MyText>}
            renderItem={({ item }) => (
              <Pressable
                accessibilityRole="menuitem"
                accessibilityState={{ selected: item.label === chosen }}
                style={styles.row}
                onPress={() => choose(item)}
              >
                <MyText numberOfLines={1} style={styles.label}>
                  {item.label}
                </MyText>
                {item.label === chosen && (
                  <FontAwesome name="check" size={ICON_SIZE} color={MyColors.white} aria-hidden />
                )}
              </Pressable>
            )}
          />
        </Animated.View>
      )}
    </View>
  );
}

/**
 * Shared by the header and the rows. `as const` keeps 'row' and 'center' as literal types, which
 * the style types ask for once this is spread into them.
 */
const line = { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12 } as const;
const styles = StyleSheet.create({
  box: { width: '100%' },
  header: {
    ...line,
    height: 50,
    borderWidth: 1,
    // Without its own width the open list's would stay on Android.
    borderBottomWidth: 1,
    borderColor: MyColors.white,
    borderRadius: 10,
  },
  openHeader: { borderBottomWidth: 0, borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
  title: {
    flex: 1,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
  },
  panel: {
    borderWidth: 1,
    borderTopWidth: 0,
    borderColor: MyColors.white,
    borderBottomLeftRadius: 10,
    borderBottomRightRadius: 10,
    overflow: 'hidden',
  },
  search: {
    height: 40,
    paddingVertical: 0,
    paddingHorizontal: 12,
    borderBottomWidth: 1,
    borderColor: MyColors.white,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY,
    fontSize: ThemeFontSizes.Medium,
  },
  row: { ...line, height: ROW_HEIGHT, borderBottomWidth: 1, borderColor: MyColors.white },
  label: { flex: 1, color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 17 },
  empty: { padding: 16, color: MyColors.white, textAlign: 'center', fontSize: ThemeFontSizes.Medium },
});
