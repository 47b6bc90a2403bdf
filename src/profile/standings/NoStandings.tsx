import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import PlainTrophyMascotArt from '@/artwork/PlainTrophyMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { GameButton } from '@/ui/GameButton';
import { MyText } from '@/ui/MyText';
import { sectionTitle } from './sectionTitle';

/** For a player who is on no leaderboard yet. */
export function NoStandings({ onPlay }: { onPlay: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <View style={styles.column}>
      <PlainTrophyMascotArt height={175} />
      <MyText style={sectionTitle}>{texts[ServerTextKey.EMPTY_STANDINGS_TEXT]}</MyText>
      <GameButton
        colorPrimary={MyColors.greenBottomGradient}
        colorShadow={MyColors.greenPressed}
        style={styles.button}
        onPress={onPlay}
      >
        <MyText style={styles.label}>{upperCase(texts[ServerTextKey.PLAY_NOW])}</MyText>
      </GameButton>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center' },
  button: { width: '90%', height: 60, marginTop: 30 },
  label: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
});
