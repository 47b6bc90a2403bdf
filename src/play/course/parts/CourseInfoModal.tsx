import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { appConfigAtom, serverTextDictAtom } from '@/domain/atoms/app';
import type { CourseAggregate, HoleViewModel } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { ModalButtonContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { MyText } from '@/ui/MyText';
import { HoleTopographyModal } from '../../HoleTopographyModal';
import { CourseInfoRow } from './CourseInfoRow';

type Props = {
  course: CourseAggregate;
  holeViewModelList: HoleViewModel[];
  isVisible: boolean;
  onClose: () => void;
};

/** The holes of a course, each with its points, its tip and its slopes. */
export function CourseInfoModal({ course, holeViewModelList: holes, isVisible, onClose }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const showsDeclaration = useAtomValue(appConfigAtom)?.showTournamentRulesCourseInfo ?? true;
  const [openHole, setOpenHole] = useState<HoleViewModel>();
  const courseId = course.id;
  useEffect(() => {
    if (isVisible) void trackEvent(AnalyticEventName.CourseProfile_HoleInfoModal, { courseId });
  }, [isVisible, courseId]);

  if (openHole) {
    return (
      <HoleTopographyModal
        isInGame={false}
        hole={openHole}
        isVisible
        onClose={() => setOpenHole(undefined)}
      />
    );
  }
  const openSlopes = (hole: HoleViewModel) => {
    void trackEvent(AnalyticEventName.CourseProfile_HoleTopographyModal, { courseId });
    setOpenHole(hole);
  };
  return (
    <MyModal visible={isVisible} renderInStaticView>
      <View style={styles.body}>
        <Image
          source={{ uri: course.profileImageUrl ?? undefined }}
          resizeMode="contain"
          style={styles.picture}
        />
        {showsDeclaration && (
          <MyText style={styles.declaration}>
            {texts[ServerTextKey.APPLE_GOOGLE_CONTEST_DECLARATION_TXT]}
          </MyText>
        )}
        <ScrollView style={styles.list}>
          {holes.map((hole, index) => (
            <CourseInfoRow
              key={hole.id}
              index={index}
              hole={hole}
              holeCount={holes.length}
              isBottom={index === holes.length - 1}
              onPress={openSlopes}
            />
          ))}
        </ScrollView>
        <ModalButtonContainer buttonOneTitle={texts[ServerTextKey.CLOSE]} buttonOneOnPress={onClose} />
      </View>
    </MyModal>
  );
}

const styles = StyleSheet.create({
  body: { flex: 1, padding: 15 },
  picture: { width: '100%', height: 100 },
  declaration: {
    marginVertical: 8,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Tiny,
    textAlign: 'center',
  },
  list: { flex: 1 },
});
