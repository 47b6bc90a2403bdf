import { Fragment } from 'react';
import { StyleSheet, Text } from 'react-native';
import { MY_FONT_FAMILY_BOLD } from '@/domain/Theme';

/** Spans for a text in which "<<BOLD>>" and "<</BOLD>>" mark what stands out. */
export function replaceBoldTagsWithComponents(text: string) {
  const [start, ...marked] = text.split('<<BOLD>>');
  return [
    start,
    ...marked.map((piece, i) => {
      const [bold, ...rest] = piece.split('<</BOLD>>');
      return (
        // biome-ignore lint/suspicious/noArrayIndexKey: the pieces of one text never change places
        <Fragment key={i}>
          <Text style={styles.bold}>{bold}</Text>
          {rest.join('')}
        </Fragment>
      );
    }),
  ];
}

const styles = StyleSheet.create({
  bold: { fontFamily: MY_FONT_FAMILY_BOLD, fontStyle: 'italic', fontWeight: 'bold' },
});
