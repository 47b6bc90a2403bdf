import {
  CommonActions,
  type NavigationProp,
  type RouteProp,
  useFocusEffect,
  useNavigation,
} from '@react-navigation/native';
import { StatusBar } from 'expo-status-bar';
import { useAtomValue } from 'jotai';
import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { appStore } from '@/domain/atoms/appStore';
import { roundMetaDataAtom } from '@/domain/atoms/courses';
import { successfulPurchaseAtom } from '@/domain/atoms/store';
import { userIdAtom, userLevelAtom, userRolesAtom, userTokensAtom } from '@/domain/atoms/user';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { CourseAggregate, RoundMetaData } from '@/domain/records/course';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { backButton } from '@/platform/backButton';
import { logRefusal } from '@/services/logRefusal';
import { UserProgressionsAPI } from '@/services/UserProgressionsAPI';
import { getUserDataState } from '@/services/useGetUserDataState';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { PlayerStatusBar } from '@/shell/PlayerStatusBar';
import { usePurchaseSuccess } from '@/store/usePurchaseSuccess';
import { SoundId, Sounds } from '@/ui/Sounds';
import { useLoad } from '@/ui/useLoad';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { CourseProfileView } from './course/CourseProfileView';
import { CourseTabView } from './course/CourseTabView';
import { useCourse } from './course/useCourse';
import { useCourseLive } from './course/useCourseLive';
import { useHoles } from './course/useHoles';
import { PlayFlowModals } from './PlayFlowModals';
import { playRules } from './playRules';
import { usePlayFlow } from './usePlayFlow';
import { useRoundStart } from './useRoundStart';

const log = new ZbqLogger('CourseProfileScreen');

type Props = { route: RouteProp<RouteParams, 'CourseDetail'> };

/** One course, and the way from it into a round. */
export function CourseProfileScreen({ route: { params } }: Props) {
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const { clearDeepLinkObj } = useCommonRootContext();
  const { playSound } = useSoundPlayer();
  const { holes, metaData } = useHoles();
  const tokens = useAtomValue(userTokensAtom);

  const { view, readView, topGolferPrize, refetchCourse, refetchHoles, ...asked } = useCourse(params);
  const { course, tournament } = view;
  const { queueCount, watching } = useCourseLive(course.id, refetchCourse);
  const rules = usePlayRules(course, metaData);
  const { progression, askForProgression } = useProgression(!rules.hasLevel);

  const flow = usePlayFlow(refetchCourse);
  const round = useRoundStart({
    readView,
    userProgressionStats: progression,
    isDeepLink: params.isDeepLink,
    onOpened: flow.close,
  });
  const closeFlow = () => {
    flow.close();
    round.leave();
  };

  usePurchaseSuccess(() => {
    void getUserDataState();
    appStore.set(successfulPurchaseAtom, undefined);
    if (navigation.isFocused() && readPlayRules(readView().course).canPlay) flow.offer();
  });

  const goBack = useCallback(() => {
    if (navigation.canGoBack()) navigation.goBack();
    else {
      const routes = [{ name: 'ModeSelectScreen' }, { name: 'CourseSelect' }];
      navigation.dispatch(CommonActions.reset({ index: 1, routes }));
    }
  }, [navigation]);

  useEffect(() => clearDeepLinkObj(), [clearDeepLinkObj]);
  useFocusEffect(
    useCallback(() => {
      void playSound(Sounds[SoundId.BrowsingMusic]);
      return backButton.onPress(() => {
        goBack();
        return true;
      });
    }, [playSound, goBack]),
  );

  return (
    <View style={styles.whole}>
      <StatusBar style="light" />
      <PlayerStatusBar
        onBack={() => {
          void playSound(Sounds[SoundId.TabClick]);
          goBack();
        }}
      />
      <CourseProfileView
        course={course}
        rules={rules}
        holeViewModelList={holes}
        numberOfUsersQueuedForFirstHole={queueCount}
        numberOfUsersWatching={watching}
        playButtonLoading={flow.isPreparing}
        userProgressionStats={progression}
        onMissingProgression={askForProgression}
        onPressPlay={flow.open}
        toggleDisplayWatchLive={round.watch}
        getCourseAggViewByCourseId={refetchCourse}
      >
        <CourseTabView
          course={course}
          tournament={tournament?.details}
          holes={holes}
          metaData={metaData}
          currentTopGolferPrize={topGolferPrize}
          onReload={refetchHoles}
          {...asked}
        />
      </CourseProfileView>
      {flow.isOpen && (
        <PlayFlowModals
          closeModal={closeFlow}
          handleStartRound={() => {
            void playSound(Sounds[SoundId.RoundStart]);
            round.start();
          }}
          numberOfUsersQueuedForFirstHole={queueCount}
          courseAgg={course}
          tournamentFirstPrize={tournament?.details?.prizes?.[0]}
          roundStarting={round.isStarting}
          error={round.error}
          {...flow.info}
          userCurrentTokens={tokens}
        />
      )}
    </View>
  );
}

function usePlayRules(course: CourseAggregate, metaData: RoundMetaData | null) {
  const roles = useAtomValue(userRolesAtom);
  const userLevel = useAtomValue(userLevelAtom);
  return playRules({ course, metaData, roles, userLevel });
}

/** The rules as they are now, for what happens between two drawings. */
const readPlayRules = (course: CourseAggregate) =>
  playRules({
    course,
    metaData: appStore.get(roundMetaDataAtom),
    roles: appStore.get(userRolesAtom),
    userLevel: appStore.get(userLevelAtom),
  });

/** Only a player whose level is too low is told how far the next one is. */
function useProgression(isNeeded: boolean) {
  const userId = useAtomValue(userIdAtom) ?? '';
  const load = useCallback(async () => {
    if (!isNeeded) return undefined;
    try {
      return (await UserProgressionsAPI.getUserProgressionsByUserId(userId)).data ?? undefined;
    } catch (error) {
      logRefusal(log, error);
    }
  }, [isNeeded, userId]);
  const answer = useLoad(load);
  return {
    progression: answer.status === 'ready' ? answer.value : undefined,
    askForProgression: answer.reload,
  };
}

const styles = StyleSheet.create({ whole: { flex: 1 } });
