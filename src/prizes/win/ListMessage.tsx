import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';

export const EmptyList = ({ text }: { text: string }) => (
  <ListMessage text={text}>
    <PuzzledMascotArt width={150} height={150} />
  </ListMessage>
);

export const LoadingList = ({ text }: { text: string }) => (
  <ListMessage text={text}>
    <MySpinner color={MyColors.white} />
  </ListMessage>
);

const ListMessage = ({ text, children }: { text: string; children: ReactNode }) => (
  <View style={styles.column}>
    {children}
    <MyText style={styles.text}>{text}...</MyText>
  </View>
);

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 15, paddingVertical: 40, paddingHorizontal: 20 },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Large, textAlign: 'center' },
});
