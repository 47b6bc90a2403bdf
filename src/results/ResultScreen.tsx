import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { holeViewModelListAtom } from '@/domain/atoms/courses';
import { userDataStateAtom } from '@/domain/atoms/user';
import { MyColors } from '@/domain/Theme';
import type { PagerHandle } from '@/platform/Pager';
import type { ScreenProps } from '@/shell/screens';
import { ContinuePager } from '@/ui/ContinuePager';
import { MySpinner } from '@/ui/MySpinner';
import { loadResults } from './solo/loadResults';
import { type FeedbackForm, resultPages } from './solo/resultPages';
import { createVisit } from './solo/Visit';

const nothing = () => {};

/** What a round of one player brought. */
export function ResultScreen({ route }: ScreenProps<'ResultScreen'>) {
  const [visit] = useState(() => createVisit(route.params));
  const pager = useRef<PagerHandle>(null);
  const results = useAtomValue(visit.resultsAtom);
  const player = useAtomValue(userDataStateAtom)?.user;
  const holes = useAtomValue(holeViewModelListAtom);
  const texts = useAtomValue(serverTextDictAtom);
  const [current, setCurrent] = useState({ index: 0, routeName: '' });
  const [feedback, setFeedback] = useState<FeedbackForm>({ comment: '', submitting: false, error: '' });
  useEffect(() => void loadResults(visit), [visit]);

  const pages = resultPages(
    {
      params: route.params,
      results,
      player,
      holes,
      texts,
      current: current.routeName,
      prizesClaimed: false,
      claimError: '',
      isTutorialPending: false,
      isTutorialShown: false,
      feedback,
    },
    {
      goOn: () => pager.current?.setPage(current.index + 1),
      selectUsername: nothing,
      startTutorial: nothing,
      openEarnedBoxes: nothing,
      changeFeedback: (change) => setFeedback((form) => ({ ...form, ...change })),
    },
  );
  return (
    <View style={styles.screen}>
      {results.isLoading ? (
        <MySpinner color={MyColors.white} />
      ) : (
        <ContinuePager ref={pager} pages={pages} showDots={false} showContinue onChangeScreen={setCurrent} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: MyColors.orange } });
