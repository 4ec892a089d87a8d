import { useEffect, useEffectEvent, useState } from 'react';
import { track } from '@/common/reports/track';
import { getActivityChapterDescriptions } from '@/data/selectors/activityChapters';
import picture from '@/img/error.png';
import type { ScreenNavigator } from '@/kit/navigation';
import { ACTIVITY_EVENTS } from '@/model/activities/activityEvents';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { useStudentActivity } from '../useStudentActivity';
import { InterruptionPage } from './InterruptionPage';

interface ActivityHasMismatchedAnswersSceneProps {
  activityId: string;
  navigator: ScreenNavigator;
}

/** The school takes the answers of this device in no form: they begin anew. */
export function ActivityHasMismatchedAnswersScene({ activityId, navigator }: ActivityHasMismatchedAnswersSceneProps) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const { known } = useStudentActivity(activityId);
  const [{ activity, syllabus }] = useState(known);
  const beginAnew = useEffectEvent(() => {
    const { activeSessionId, user } = getState();
    const chapters = activity && syllabus ? getActivityChapterDescriptions(getState(), syllabus, activity) : [];
    track(ACTIVITY_EVENTS.MismatchedAnswers, {
      'Chapter Titles': chapters.map(({ title }) => title).join(', '),
      'Activity ID': activityId,
      'Activity Status Active Session Id': activity?.deliveryStatus?.activeSessionId ?? null,
      'Active Session ID': activeSessionId,
      'Syllabus ID': syllabus?.id,
      Syllabus: syllabus?.title,
    });
    dispatch({ type: 'RESET_ACTIVITY_ANSWERS', activityId, membershipId: user.membershipId });
  });
  useEffect(() => beginAnew(), []);
  return (
    <InterruptionPage
      buttonLabel="Voltar"
      onPress={() => navigator.pop()}
      picture={picture}
      subTitle={[
        'Infelizmente, vai ser necessário reinstalar ',
        ' o seu Orvana.',
        ' Se mesmo assim o problema continuar, entre em contato com nosso suporte.',
      ].join('\n')}
      title="Aconteceu um erro inesperado com esta atividade"
    />
  );
}
