import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withSequence, withSpring } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom, userTokensAtom } from '@/domain/atoms/user';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { League, LeagueEarlyAdvance } from '@/domain/records/league';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText, missingTokensText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { beginChange } from '@/services/justTold';
import { CloseIcon } from '@/ui/CloseIcon';
import { DialogLayer } from '@/ui/DialogLayer';
import { GameButton } from '@/ui/GameButton';
import { ErrorIconText, ModalTitle } from '@/ui/ModalParts';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { TapGuard } from '@/ui/TapGuard';
import { useCycle } from '@/ui/useCycle';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { advanceEarly } from './advanceEarly';

const spring = { mass: 1, damping: 10, stiffness: 100, energyThreshold: 1e-4 };

type Props = {
  currentLeague: League;
  leagueEarlyAdvanceData: LeagueEarlyAdvance;
  /** After a purchase it opens by itself, where the player may still tap what was for sale. */
  isUncalled: boolean;
  onClose: () => void;
  /** The player is in the next league now. */
  onAdvanced: () => void;
};

/** Asks whether to move up at once, for tokens or free. */
export function LeagueEarlyAdvanceModal({
  currentLeague,
  leagueEarlyAdvanceData: { skipConfig, nextLeague },
  isUncalled,
  onClose,
  onAdvanced,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom) ?? '';
  const balance = useAtomValue(userTokensAtom);
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const { run, isRunning } = useOneAtATime();
  const [message, setMessage] = useState('');

  const fee = skipConfig?.tokenFee ?? 0;
  const price = fee > 0 ? `${fee} ${texts[ServerTextKey.TOKENS]}` : texts[ServerTextKey.FREE];
  const close = isRunning ? undefined : onClose;

  const buyTokens = () => {
    onClose();
    navigation.navigate('IAPScreen', {
      extraText: missingTokensText(texts, fee - balance),
      tokenFee: fee,
    });
  };
  const advance = async () => {
    if (fee > balance) return buyTokens();
    const tellBalance = beginChange();
    if (!(await advanceEarly(userId, currentLeague.id))) {
      setMessage(texts[ServerTextKey.LEAGUE_ADVANCE_ERROR]);
      return;
    }
    tellBalance({ tokens: -fee });
    onAdvanced();
    onClose();
  };

  return (
    <DialogLayer isUncalled={isUncalled} animationType="fade" onRequestClose={close}>
      <View style={styles.layer}>
        <Pressable
          accessible={false}
          disabled={isRunning}
          style={[StyleSheet.absoluteFill, styles.backdrop]}
          onPress={close}
        />
        <View style={styles.card}>
          <ScrollView contentContainerStyle={styles.content}>
            <View style={styles.title}>
              <ModalTitle
                title={capitalizeEachWord(
                  fillText(texts[ServerTextKey.LEAGUE_ADVANCE_OPEN_BUTTON], nextLeague?.name ?? ''),
                )}
              />
            </View>
            <MyText style={styles.text}>{texts[ServerTextKey.LEAGUE_ADVANCE_CONGRATULATIONS]}</MyText>
            <ErrorIconText message={message} />
            <View style={styles.leagues}>
              <Image
                source={currentLeague.unlockedImageUrl}
                contentFit="contain"
                style={currentLeague.isStarterLeague ? styles.starter : styles.league}
              />
              <Arrows />
              <Image source={nextLeague?.unlockedImageUrl} contentFit="contain" style={styles.league} />
            </View>
            <View style={styles.warning}>
              <FontAwesome name="warning" size={22} color={MyColors.warning} aria-hidden />
              <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.warningText}>
                {texts[ServerTextKey.LEAGUE_ADVANCE_WARNING]}
              </MyText>
            </View>
            <TapGuard key={price}>
              <GameButton
                colorPrimary={MyColors.green}
                colorShadow={MyColors.greenPressed}
                backdropSize={0}
                shadowHeight={6}
                disabled={isRunning}
                style={styles.button}
                onPress={() => void run(advance)}
              >
                {isRunning ? (
                  <MySpinner size="small" color={MyColors.white} />
                ) : (
                  <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.buttonText}>
                    {capitalizeEachWord(fillText(texts[ServerTextKey.LEAGUE_ADVANCE_BUTTON_COST], price))}
                  </MyText>
                )}
              </GameButton>
            </TapGuard>
          </ScrollView>
          {!isRunning && <CloseIcon onPress={onClose} />}
        </View>
      </View>
    </DialogLayer>
  );
}

function Arrows() {
  const way = useCycle(() => withSequence(withSpring(10, spring), withSpring(0, spring)));
  const sliding = useAnimatedStyle(() => ({ transform: [{ translateX: way.value }] }));
  return (
    <Animated.View style={[styles.arrows, sliding]}>
      <FontAwesome name="chevron-right" size={30} color={MyColors.green} aria-hidden style={styles.faint} />
      <FontAwesome name="chevron-right" size={30} color={MyColors.green} aria-hidden style={styles.second} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  backdrop: { backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  card: {
    width: '92%',
    maxWidth: 440,
    maxHeight: '92%',
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: MyColors.orange,
  },
  content: { padding: 16, gap: 12 },
  title: { paddingHorizontal: 30 },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
  leagues: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly' },
  league: { width: 100, height: 100 },
  starter: { width: 90, height: 90 },
  arrows: { flexDirection: 'row', paddingRight: 10 },
  faint: { opacity: 0.5 },
  second: { marginLeft: -8 },
  warning: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderRadius: 10,
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
  warningText: { flex: 1, color: MyColors.white, fontSize: ThemeFontSizes.Small },
  button: { height: 50 },
  buttonText: {
    paddingHorizontal: 10,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
  },
});
