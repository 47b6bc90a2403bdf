import { ImageBackground } from 'expo-image';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { LuckiestGuy, MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { buildSettings } from '@/platform/buildSettings';
import { errorRecord } from '@/services/errorRecord';
import { LeaguesAPI } from '@/services/LeaguesAPI';
import { MyText } from '@/ui/MyText';
import { useLoad } from '@/ui/useLoad';
import { LeaguePrizesModal } from '../../leagues/LeaguePrizesModal';

const log = new ZbqLogger('MultiplayerOptionsScreen');

const PICTURE = `${buildSettings.assets}/leagues/prize_pool_bg.png`;

async function fetchLeagues() {
  try {
    return (await LeaguesAPI.getOrderedLeagues()).data;
  } catch (error) {
    log.error('Error fetching leagues', errorRecord(error));
    return null;
  }
}

/** What there is to win; opens the leagues' prizes once they are known. */
export function PrizePoolBanner({ text }: { text?: string | null }) {
  const texts = useAtomValue(serverTextDictAtom);
  const loaded = useLoad(fetchLeagues);
  const leagues = loaded.status === 'ready' ? loaded.value : null;
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Pressable accessibilityRole="button" onPress={() => setIsOpen(!!leagues)}>
        <ImageBackground source={PICTURE} contentFit="cover" style={styles.card}>
          <View style={styles.veil}>
            <MyText numberOfLines={3} adjustsFontSizeToFit maxScale={1} style={styles.text}>
              {text ?? capitalizeEachWord(texts[ServerTextKey.PRIZE_POOL_DEFAULT_TITLE])}
            </MyText>
          </View>
        </ImageBackground>
      </Pressable>
      {isOpen && leagues && <LeaguePrizesModal leagueList={leagues} onClose={() => setIsOpen(false)} />}
    </>
  );
}

const styles = StyleSheet.create({
  card: { height: 120, borderRadius: 12, overflow: 'hidden', backgroundColor: MyColors.purple },
  veil: { flex: 1, justifyContent: 'center', padding: 12, backgroundColor: 'rgba(0, 0, 0, 0.2)' },
  text: {
    color: MyColors.white,
    fontFamily: LuckiestGuy,
    fontSize: 36,
    textAlign: 'center',
    textShadowColor: MyColors.black,
    textShadowOffset: { width: 0, height: 2 },
    textShadowRadius: 4,
  },
});
