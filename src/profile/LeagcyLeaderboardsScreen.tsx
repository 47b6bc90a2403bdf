import FontAwesome5 from '@expo/vector-icons/FontAwesome5';
import type { NavigationProp } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { ScrollView, StyleSheet, View } from 'react-native';
import PointsIcon from '@/artwork/PointsIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { RouteParams } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { CategoryButton } from './leaderboards/CategoryButton';

const ICON_SIZE = 70;

type Props = { navigation: Pick<NavigationProp<RouteParams>, 'navigate'> };

/** The way to each global leaderboard. */
export function LeagcyLeaderboardsScreen({ navigation }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <LinearGradient colors={[MyColors.greenTopGradient, MyColors.greenBottomGradient]} style={styles.screen}>
      <ScrollView contentContainerStyle={styles.content}>
        <MyText accessibilityRole="header" style={styles.title}>
          {capitalizeEachWord(texts[ServerTextKey.GLOBAL_LEADERBOARDS])}
        </MyText>
        <View style={styles.tiles}>
          <CategoryButton
            title={texts[ServerTextKey.POINTS]}
            buttonImage={<PointsIcon width={ICON_SIZE} height={ICON_SIZE} />}
            onPress={() => navigation.navigate('Points')}
          />
          <CategoryButton
            title={texts[ServerTextKey.HOLES_IN_ONE]}
            buttonImage={<FontAwesome5 name="golf-ball" size={ICON_SIZE} color={MyColors.white} />}
            onPress={() => navigation.navigate('HoleInOnes')}
          />
          <CategoryButton
            title={capitalizeEachWord(texts[ServerTextKey.DAILY_PLAY_STREAK])}
            buttonImage={<FontAwesome5 name="calendar-alt" size={ICON_SIZE} color={MyColors.white} />}
            onPress={() => navigation.navigate('ConsecutiveDays')}
          />
        </View>
      </ScrollView>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { padding: 10 },
  title: {
    marginVertical: 10,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
    textAlign: 'center',
  },
  tiles: { flexDirection: 'row', flexWrap: 'wrap' },
});
