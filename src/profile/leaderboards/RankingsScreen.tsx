import FontAwesome from '@expo/vector-icons/FontAwesome';
import { FlashList } from '@shopify/flash-list';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { LeaderboardFilterTypeEnumLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { CurrentUserRank } from '@/ui/CurrentUserRank';
import { ErrorIconText } from '@/ui/ModalParts';
import { MySpinner } from '@/ui/MySpinner';
import { DEFAULT_MAX_SCALE, MyText } from '@/ui/MyText';
import { RankRow } from '@/ui/RankRow';
import { Title } from '@/ui/Title';
import { OtherPlayerProfileModal } from '../OtherPlayerProfileModal';
import { ColumnHeaders } from './ColumnHeaders';
import { arrangeBoard } from './Ranking';
import { RankSeperationRow } from './RankSeperationRow';
import type { Board } from './useBoard';

type Props = Pick<Board, 'isLoading' | 'error' | 'rankings' | 'filterType' | 'setFilterType'> & {
  userId: string | undefined;
  hasSelectedUsername: boolean;
  title: string;
  scoreTitle: string;
  /** After the player followed or unfollowed somebody on the board. */
  refreshList: () => void;
  /** Under the title. */
  children?: ReactNode;
};

/** A global leaderboard: where the player stands, and everybody else. */
export function RankingsScreen({
  isLoading,
  error,
  rankings,
  filterType,
  setFilterType,
  userId,
  hasSelectedUsername,
  title,
  scoreTitle,
  refreshList,
  children,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [search, setSearch] = useState('');
  const [searchedBoard, setSearchedBoard] = useState<Props['rankings']>();
  const [selectedPlayerId, setSelectedPlayerId] = useState<string>();
  const [hasSwitched, setHasSwitched] = useState(!isLoading);
  const board = arrangeBoard(rankings, search, { userId, hasSelectedUsername });

  const { Friends, Global } = LeaderboardFilterTypeEnumLocal;
  const toggleFriends = () => {
    setHasSwitched(true);
    setFilterType(filterType === Global ? Friends : Global);
  };

  const searchFor = (text: string) => {
    setSearch(text);
    setSearchedBoard(rankings);
  };

  const body = () => {
    if (isLoading) {
      return (
        <View style={styles.loading}>
          <MySpinner color={MyColors.white} />
          <MyText style={styles.text}>
            {`${capitalizeEachWord(texts[ServerTextKey.LOADING_RANKINGS])}...`}
          </MyText>
        </View>
      );
    }
    if (error) return <ErrorIconText message={error} />;
    return (
      <>
        {rankings.length === 0 ? (
          <RankSeperationRow text={capitalizeEachWord(texts[ServerTextKey.NO_RANKINGS_YET])} />
        ) : (
          <>
            <PlayerSearch search={search} onSearch={searchFor} />
            <FlashList
              key={search}
              data={board.displayed}
              extraData={board}
              keyExtractor={(row, index) => (isNullOrEmptyGuid(row.userId) ? String(index) : row.userId)}
              // Once searched, a board begins at its top.
              initialScrollIndex={(rankings !== searchedBoard && board.firstRow) || undefined}
              keyboardShouldPersistTaps="handled"
              style={styles.list}
              contentContainerStyle={styles.rows}
              renderItem={({ item, index }) => (
                <View style={styles.row}>
                  {index === board.unrankedIndex && (
                    <RankSeperationRow text={texts[ServerTextKey.UNRANKED]} />
                  )}
                  {index === board.neighboursIndex && (
                    <RankSeperationRow text={texts[ServerTextKey.PEOPLE_AROUND_YOU]} />
                  )}
                  <RankRow
                    rank={item.rank}
                    userId={item.userId}
                    username={item.name}
                    points={item.score}
                    userBadgeImage={item.userBadge?.imageUrl}
                    userTextEffect={item.userTextEffect}
                    hasSelectedUsername={hasSelectedUsername}
                    isCurrentPlayer={!!userId && item.userId === userId}
                    onPress={setSelectedPlayerId}
                  />
                </View>
              )}
            />
          </>
        )}
        <OtherPlayerProfileModal
          playerId={selectedPlayerId}
          closeModal={() => setSelectedPlayerId(undefined)}
          refreshList={refreshList}
        />
      </>
    );
  };

  return (
    <LinearGradient colors={[MyColors.greenTopGradient, MyColors.greenBottomGradient]} style={styles.screen}>
      <Title title={title} />
      {children}
      {board.own && !error && (
        <View style={styles.own}>
          <CurrentUserRank scoreTitle={scoreTitle} rank={board.own.rank} score={board.own.score} />
        </View>
      )}
      {(!isLoading || hasSwitched) && (
        <ColumnHeaders scoreHeader="" filterOn={filterType === Friends} filterToggle={toggleFriends} />
      )}
      {body()}
    </LinearGradient>
  );
}

function PlayerSearch({ search, onSearch }: { search: string; onSearch: (text: string) => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  const hint = `${capitalizeEachWord(texts[ServerTextKey.SEARCH_PLAYER])}...`;
  return (
    <View style={styles.search}>
      <FontAwesome name="search" size={18} color={MyColors.white} style={styles.magnifier} />
      <TextInput
        accessibilityLabel={hint}
        placeholder={hint}
        placeholderTextColor={MyColors.offWhite}
        autoCapitalize="none"
        autoCorrect={false}
        maxFontSizeMultiplier={DEFAULT_MAX_SCALE}
        returnKeyType="done"
        style={styles.field}
        value={search}
        onChangeText={(text) => onSearch(text.trim())}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, paddingHorizontal: 10 },
  own: { marginTop: 10 },
  loading: { alignItems: 'center', gap: 15, paddingTop: 40 },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Medium },
  search: {
    height: 44,
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: 'rgba(0, 0, 0, 0.15)',
  },
  magnifier: { marginLeft: 12 },
  // Over the magnifier, too: a tap anywhere brings the keyboard.
  field: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: '100%',
    height: '100%',
    paddingVertical: 0,
    paddingRight: 12,
    paddingLeft: 40,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY,
    fontSize: ThemeFontSizes.Medium,
  },
  list: { flex: 1, marginTop: 6 },
  rows: { paddingBottom: 40 },
  row: { gap: 4, paddingVertical: 2 },
});
