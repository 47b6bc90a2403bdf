import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, { FadeInUp } from 'react-native-reanimated';
import type { ServerTextDict } from '@/domain/defaultServerText';
import type { ChatGift } from '@/domain/records/chat';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { Lottie } from '@/platform/Lottie';
import { MyText } from '@/ui/MyText';
import { BalanceRow } from '../BalanceRow';
import { ChatGiftItem } from './ChatGiftItem';
import { giftLoop } from './giftLoop';

type Props = {
  chatGifts: readonly ChatGift[];
  selectedGift?: ChatGift;
  selectGift: (gift: ChatGift) => void;
  sendGift: (gift: ChatGift) => void;
  /** Ids of those that are on their way. */
  sendingChatGift: readonly string[];
  userCurrentTokens: number;
  onUserCurrencyBalancePressed: () => void;
  /** Empty when nothing is loading. */
  loadingText: string;
  serverTextDict: ServerTextDict;
};

/** Gifts for the host of the green. */
export const ChatGiftsContainer = memo(function ChatGiftsContainer({
  chatGifts,
  selectedGift,
  selectGift,
  sendGift,
  sendingChatGift,
  userCurrentTokens,
  onUserCurrencyBalancePressed,
  loadingText,
  serverTextDict,
}: Props) {
  if (loadingText && !chatGifts.length) {
    return (
      <View style={styles.loading}>
        <Lottie source={giftLoop} autoPlay speed={1.1} style={styles.present} />
        <MyText style={styles.text}>{loadingText}</MyText>
      </View>
    );
  }
  const does = selectedGift?.actionDisplayDescription;
  return (
    <View style={styles.panel}>
      {!!does && (
        <Animated.View key={selectedGift?.id} entering={FadeInUp.duration(200)} style={styles.action}>
          <Ionicons name="game-controller" size={16} color={MyColors.white} />
          <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.text}>
            {does}
          </MyText>
        </Animated.View>
      )}
      {selectedGift && does == null && (
        <MyText numberOfLines={1} adjustsFontSizeToFit style={[styles.text, styles.proceeds]}>
          {serverTextDict[ServerTextKey.HOST_PROCEEDS_MSG]}
        </MyText>
      )}
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={styles.grid}
        keyboardShouldPersistTaps="always"
      >
        {chatGifts.map((gift) => {
          const isSelected = gift.id === selectedGift?.id;
          return (
            <ChatGiftItem
              key={gift.id}
              chatGift={gift}
              selected={isSelected}
              onPress={() => (isSelected ? sendGift : selectGift)(gift)}
              sending={sendingChatGift.includes(gift.id)}
              serverTextDict={serverTextDict}
            />
          );
        })}
      </ScrollView>
      <BalanceRow
        userCurrentTokens={userCurrentTokens}
        disabled={sendingChatGift.length > 0}
        onPress={onUserCurrencyBalancePressed}
        serverTextDict={serverTextDict}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  // Two rows of gifts fit exactly.
  panel: { flex: 1, paddingBottom: 4, gap: 2 },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 4 },
  present: { width: 125, height: 125 },
  text: { color: MyColors.white, fontSize: 14, flexShrink: 1 },
  proceeds: { marginTop: 3, height: 20, paddingHorizontal: 12, textAlign: 'center' },
  action: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    height: 24,
    paddingHorizontal: 12,
    backgroundColor: 'rgba(13, 135, 0, 0.5)',
  },
  scroll: { flex: 1 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 8 },
});
