import { useAtomValue } from 'jotai';
import { StyleSheet, Switch, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = {
  scoreHeader: string;
  filterOn: boolean;
  filterToggle: () => void;
};

// Browsers have a colour of their own for the knob of a switch that is on.
const inBrowsers = { activeThumbColor: MyColors.white };

/** What the columns hold, and the switch that leaves only friends in them. */
export function ColumnHeaders({ scoreHeader, filterOn, filterToggle }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <View style={styles.row}>
      <MyText numberOfLines={1} adjustsFontSizeToFit style={[styles.text, styles.narrow]}>
        {texts[ServerTextKey.RANK]}
      </MyText>
      <MyText numberOfLines={1} adjustsFontSizeToFit style={[styles.text, styles.wide]}>
        {texts[ServerTextKey.NAME]}
      </MyText>
      {!!scoreHeader && (
        <MyText numberOfLines={1} adjustsFontSizeToFit style={[styles.text, styles.narrow]}>
          {scoreHeader}
        </MyText>
      )}
      <MyText numberOfLines={1} style={styles.text}>
        {texts[ServerTextKey.FRIENDS_ONLY]}
      </MyText>
      <Switch
        accessibilityLabel={texts[ServerTextKey.FRIENDS_ONLY]}
        value={filterOn}
        onValueChange={filterToggle}
        thumbColor={MyColors.white}
        {...inBrowsers}
        trackColor={{ false: 'rgba(0, 0, 0, 0.3)', true: MyColors.orange }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingHorizontal: 8 },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Small },
  // As wide as the ranks below.
  narrow: { width: 42 },
  wide: { flex: 1 },
});
