import { useEffect, useEffectEvent, useState } from 'react';
import { Text } from 'react-native';
import { track } from '@/common/reports/track';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getActivityChapterDescriptions } from '@/data/selectors/activityChapters';
import picture from '@/img/error.png';
import { ChipButton } from '@/kit/buttons/ChipButton';
import type { ScreenNavigator } from '@/kit/navigation';
import { ACTIVITY_EVENTS } from '@/model/activities/activityEvents';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { useStudentActivity } from '../useStudentActivity';
import { Illustration, Outcome } from './Outcome';

interface ActivityHasMismatchedAnswersSceneProps {
  activityId: string;
  navigator: ScreenNavigator;
}

/**
 * For answers that the school refuses because they don't fit the activity's exercises. This device forgets them, and
 * the student begins anew.
 */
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
    <Outcome title="Aconteceu um erro inesperado com esta atividade">
      <Illustration source={picture} />
      <Text style={styles.subTitle}>
        {[
          'Infelizmente, vai ser necessário reinstalar ',
          ' o seu Orvana.',
          ' Se mesmo assim o problema continuar, entre em contato com nosso suporte.',
        ].join('\n')}
      </Text>
      <ChipButton label="Voltar" onPress={() => navigator.pop()} size="LARGE" width={272} />
    </Outcome>
  );
}

const styles = styleSheet.create({
  subTitle: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 18,
    marginBottom: 32,
    textAlign: 'center',
  },
});
