import { useEffect, useEffectEvent, useState } from 'react';
import picture from '@/img/ExamOpenInAnotherDeviceIllustration.png';
import type { ScreenNavigator } from '@/kit/navigation';
import { EXAM_EVENTS } from '@/model/activities/activityEvents';
import { useActivityLog } from '../useActivityLog';
import { useStudentActivity } from '../useStudentActivity';
import { InterruptionPage } from './InterruptionPage';

interface ExamOpenInAnotherDeviceSceneProps {
  examId: string;
  navigator: ScreenNavigator;
}

export function ExamOpenInAnotherDeviceScene({ examId, navigator }: ExamOpenInAnotherDeviceSceneProps) {
  const { known } = useStudentActivity(examId);
  const [{ activity, syllabus }] = useState(known);
  const log = useActivityLog(activity && syllabus && { activity, syllabus, referrer: 'Prova' });
  const tell = useEffectEvent(() =>
    log(
      { Mixpanel: EXAM_EVENTS.DeviceConflict },
      {
        'Activity Status Active Session Id': activity?.deliveryStatus?.activeSessionId ?? null,
        'Syllabus ID': syllabus?.id,
      },
    ),
  );
  useEffect(() => tell(), []);
  return (
    <InterruptionPage
      onPress={() => navigator.pop()}
      picture={picture}
      subTitle="Continue fazendo a prova pelo navegador ou dispositivo acessado mais recentemente."
      title="Você está fazendo esta prova em outro navegador ou dispositivo!"
    />
  );
}
