import type { StyleProp, TextStyle } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { openLink } from '@/domain/utils/links';
import { MyText } from '@/ui/MyText';

// The brackets keep the addresses among the pieces: every second piece is one.
const ADDRESS = /(https?:\/\/\S+)/;

/** Plain text in which web addresses can be tapped. */
export function LinkedText({ text, style }: { text: string; style?: StyleProp<TextStyle> }) {
  return (
    <MyText style={style}>
      {text.split(ADDRESS).map((piece, at) =>
        at % 2 ? (
          <MyText
            // biome-ignore lint/suspicious/noArrayIndexKey: pieces of one text stay in their places
            key={at}
            accessibilityRole="link"
            style={{ color: MyColors.darkBlue }}
            onPress={() => void openLink(piece)}
          >
            {piece}
          </MyText>
        ) : (
          piece
        ),
      )}
    </MyText>
  );
}
