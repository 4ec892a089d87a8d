import { useContext } from 'react';
import { Image, Text } from 'react-native';
import { requireRecord } from '@/common/invariant';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import illustration from '@/img/homeworkCreatedModalIllustration.png';
import { ResetNavigatorContext } from '@/kit/contexts/ResetNavigatorContext';
import { FinalSegmentsCenteredModal } from '@/kit/modals/FinalSegmentsCenteredModal';
import type { Route, ScreenNavigator } from '@/kit/navigation';
import { useBackButton } from '@/kit/useBackButton';
import { isHomework, isHomeworkAtClassroom } from '@/model/activities/kinds';
import type { Activity } from '@/model/records/activity';
import type { StudentGroup } from '@/model/records/studentGroup';

interface ClassroomHomeworkStartSuccessSceneProps {
  navigator: ScreenNavigator;
  activity: Activity;
  preselectedStudentGroup?: StudentGroup;
}

/** Says that a class has got a new activity. */
export function ClassroomHomeworkStartSuccessScene({
  navigator,
  activity: given,
  preselectedStudentGroup,
}: ClassroomHomeworkStartSuccessSceneProps) {
  const resetNavigator = useContext(ResetNavigatorContext);
  const activity = requireRecord(given, 'Expected the activity that was saved');
  const { id: activityId, syllabusId } = activity;
  const [chapterId] = activity.chapterIds;
  const isInClass = isHomeworkAtClassroom(activity);
  const leave = () => {
    navigator.dismiss();
    return true;
  };
  useBackButton(leave);
  /** Opens a screen over the home, so that closing the screen leads there. */
  const go = (route: Route) => resetNavigator([[{ screen: 'Home' }], [route]]);
  const openNext = () => {
    if (isInClass) go({ screen: 'ActivityReport', props: { activityId } });
    else if (chapterId) {
      const studentGroupId = preselectedStudentGroup?.id;
      go({ screen: 'ChapterOverview', props: { syllabusId, chapterId, initialTab: 'homework', studentGroupId } });
    }
  };
  return (
    <FinalSegmentsCenteredModal onRequestClose={leave} visible>
      <FinalSegmentsCenteredModal.Title>
        Atividade criada! Agora é só esperar as respostas
      </FinalSegmentsCenteredModal.Title>
      <Text style={styles.text}>
        {isInClass
          ? 'Agora é só esperar a atividade ser respondida!O prazo dela termina no final do dia, mas você pode encerrá-la antes.'
          : 'A turma pode vê-la na seção "Atividades"'}
      </Text>
      <Image source={illustration} style={styles.picture} />
      {isHomework(activity) && (
        <FinalSegmentsCenteredModal.Button
          isPrimary
          label={isInClass ? 'Acompanhar respostas' : 'Ver atividades'}
          onPress={openNext}
        />
      )}
      <FinalSegmentsCenteredModal.Button isPrimary={!isHomework(activity)} label="Fechar" onPress={leave} />
    </FinalSegmentsCenteredModal>
  );
}

const styles = styleSheet.create({
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14, lineHeight: 21, textAlign: 'center' },
  picture: { height: 180, maxWidth: '100%', resizeMode: 'contain', width: 240 },
});
