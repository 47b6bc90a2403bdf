import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { useCallback, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { League } from '@/domain/records/league';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { LuckiestGuy, MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { CloseIcon } from '@/ui/CloseIcon';
import { DialogLayer } from '@/ui/DialogLayer';
import { GameButton } from '@/ui/GameButton';
import { getLeaguePalette, type LeagueColors } from '@/ui/getLeagueColors';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { ShadowRectangle } from '@/ui/ShadowRectangle';
import { SoundId, Sounds } from '@/ui/Sounds';
import { useLoad } from '@/ui/useLoad';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { placesOf, prizeNameOf } from './prizeWords';

type ColouredLeague = { league: League; colors: LeagueColors };

/** The highest league comes first. */
const paint = async (leagues: readonly League[]): Promise<ColouredLeague[]> => {
  const painted = await Promise.all(
    leagues.map(async (league) => ({ league, colors: await getLeaguePalette(league.unlockedImageUrl) })),
  );
  return painted.sort((a, b) => (b.league.displayOrder ?? 0) - (a.league.displayOrder ?? 0));
};

type Props = {
  leagueList: readonly League[];
  /** Its prizes show first. */
  currentLeagueId?: string;
  onClose: () => void;
};

/** What each league pays out at the end of a season. */
export function LeaguePrizesModal({ leagueList, currentLeagueId, onClose }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { playSound } = useSoundPlayer();
  const { bottom } = useSafeAreaInsets();
  const painted = useLoad(useCallback(() => paint(leagueList), [leagueList]));
  const [openId, setOpenId] = useState(currentLeagueId);
  const leagues = painted.status === 'ready' ? painted.value : [];
  const open = openId ? leagues.find(({ league }) => league.id === openId) : undefined;

  const choose = (id: string) => {
    void playSound(Sounds[SoundId.TabClick]);
    setOpenId(id);
  };
  return (
    <DialogLayer animationType="slide" onRequestClose={onClose}>
      <View style={styles.layer}>
        <Pressable accessible={false} style={[StyleSheet.absoluteFill, styles.backdrop]} onPress={onClose} />
        <LinearGradient
          colors={[MyColors.greenTopGradient, MyColors.greenBottomGradient]}
          style={styles.card}
        >
          {painted.status === 'loading' ? (
            <MySpinner color={MyColors.white} style={styles.spinner} />
          ) : (
            <>
              <MyText accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
                {texts[ServerTextKey.LEAGUE_PRIZES]}
              </MyText>
              <ScrollView contentContainerStyle={[styles.leagues, { paddingBottom: 30 + bottom }]}>
                {leagues.map(
                  (one) =>
                    !!one.league.prizeList?.length && (
                      <LeagueCard key={one.league.id} {...one} onPress={() => choose(one.league.id)} />
                    ),
                )}
              </ScrollView>
            </>
          )}
          {open && <LeaguePrizes {...open} onBack={() => setOpenId(undefined)} />}
          <CloseIcon onPress={onClose} />
        </LinearGradient>
      </View>
    </DialogLayer>
  );
}

function LeagueCard({ league, colors, onPress }: ColouredLeague & { onPress: () => void }) {
  const { primaryLightColor, primaryDarkColor, outerColor, background } = colors;
  return (
    <Pressable
      android_disableSound
      accessibilityRole="button"
      accessibilityLabel={league.name ?? undefined}
      style={({ pressed }) => pressed && styles.pressed}
      onPress={onPress}
    >
      <ShadowRectangle
        shapeWidth={300}
        shapeHeight={85}
        rectRadius={8}
        topTintColor={primaryLightColor}
        gradientColors={[primaryDarkColor, outerColor]}
        shadowColor={background}
      >
        <View style={styles.cardRow}>
          {!!league.unlockedImageUrl && (
            <Image
              source={league.unlockedImageUrl}
              contentFit="contain"
              contentPosition="top"
              style={styles.cardIcon}
            />
          )}
          <MyText
            numberOfLines={1}
            adjustsFontSizeToFit
            style={[styles.cardName, { color: background, textShadowColor: primaryLightColor }]}
          >
            {league.name}
          </MyText>
        </View>
      </ShadowRectangle>
    </Pressable>
  );
}

function LeaguePrizes({ league, colors, onBack }: ColouredLeague & { onBack: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  const { bottom } = useSafeAreaInsets();
  const hasIcon = !!league.unlockedImageUrl && !!league.lockedImageUrl;
  const bands = league.prizeList ?? [];
  const none = texts[ServerTextKey.NO_PRIZES];
  return (
    <View
      style={[
        StyleSheet.absoluteFill,
        styles.overlay,
        { paddingBottom: 14 + bottom, backgroundColor: colors.background },
      ]}
    >
      <View style={styles.head}>
        {hasIcon && (
          <Image
            source={league.unlockedImageUrl}
            contentFit="contain"
            style={league.isStarterLeague ? styles.starterIcon : styles.icon}
          />
        )}
        <View style={styles.headWords}>
          <MyText
            accessibilityRole="header"
            numberOfLines={hasIcon ? 1 : 2}
            adjustsFontSizeToFit
            style={styles.headText}
          >
            {upperCase(league.name ?? '')}
          </MyText>
          <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.headText}>
            {upperCase(texts[ServerTextKey.PRIZES])}
          </MyText>
        </View>
      </View>
      <ScrollView style={styles.bandList} contentContainerStyle={styles.bands}>
        {bands.map((band, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: bands have nothing else of their own
          <View key={at} style={styles.band}>
            <View style={styles.bandWords}>
              <MyText style={styles.places}>{placesOf(band)}</MyText>
              <MyText style={styles.prize}>{prizeNameOf(band.prize) || none}</MyText>
            </View>
            <Image source={band.prize?.imageUrl} contentFit="contain" style={styles.picture} />
          </View>
        ))}
        {bands.length === 0 && <MyText style={styles.none}>{none}</MyText>}
      </ScrollView>
      <GameButton
        colorPrimary={MyColors.green}
        colorShadow={MyColors.greenPressed}
        style={styles.back}
        onPress={onBack}
      >
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.backText}>
          {upperCase(texts[ServerTextKey.VIEW_ALL])}
        </MyText>
      </GameButton>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, justifyContent: 'flex-end' },
  backdrop: { backgroundColor: 'rgba(0, 0, 0, 0.3)' },
  card: { height: '90%', borderTopLeftRadius: 16, borderTopRightRadius: 16, overflow: 'hidden' },
  spinner: { flex: 1 },
  title: {
    marginTop: 18,
    marginHorizontal: 56,
    color: MyColors.white,
    fontFamily: LuckiestGuy,
    fontSize: ThemeFontSizes.ExtraLarge,
    textAlign: 'center',
  },
  leagues: { flexGrow: 1, alignItems: 'center', gap: 20, paddingTop: 24 },
  pressed: { transform: [{ scale: 0.97 }] },
  cardRow: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 10 },
  cardIcon: { width: 75, height: 75, marginTop: -10 },
  cardName: {
    flex: 1,
    fontFamily: LuckiestGuy,
    fontSize: 30,
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
  overlay: { paddingHorizontal: 14 },
  head: { height: 120, flexDirection: 'row', alignItems: 'center', gap: 10, paddingRight: 40 },
  icon: { width: 100, height: 100, margin: 5 },
  starterIcon: { width: 90, height: 90, margin: 10 },
  headWords: { flex: 1 },
  headText: { color: MyColors.white, fontFamily: LuckiestGuy, fontSize: ThemeFontSizes.ExtraLarge },
  bandList: { flex: 1 },
  bands: { flexGrow: 1, gap: 8 },
  band: {
    minHeight: 62,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 8,
    paddingLeft: 14,
    borderRadius: 10,
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
  bandWords: { flex: 1 },
  places: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
  prize: { color: MyColors.white, fontSize: ThemeFontSizes.Medium },
  picture: { width: 46, height: 46 },
  none: {
    marginVertical: 'auto',
    color: MyColors.white,
    fontFamily: LuckiestGuy,
    fontSize: ThemeFontSizes.ExtraLarge,
    textAlign: 'center',
  },
  back: { height: 64 },
  backText: { color: MyColors.white, fontFamily: LuckiestGuy, fontSize: ThemeFontSizes.Large },
});
