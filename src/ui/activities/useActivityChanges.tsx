import { useState } from 'react';
import { prematurelyEndActivity } from '@/actions/activities/activityChanges';
import { getReadersActivityResource } from '@/data/selectors/listedActivity';
import { getSyllabusWithSubjectsResourceSelector } from '@/data/selectors/syllabus';
import { useOneAtATime } from '@/kit/modals/useOneAtATime';
import type { Activity } from '@/model/records/activity';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { useAppDispatch, useAppSelector, useFeature, useGetState } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import {
  EndActivityModal,
  HomeworkIntendedSituationChangeModal,
  IntendedSituationChangedModal,
  RescheduleHomeworkModal,
} from './HomeworkModals';

type SheetName = 'end' | 'dates' | 'situation';

interface Given {
  /** Given by a screen about one activity. A list names the activity as it opens a sheet. */
  activityId?: string;
  logEnd(activity: Activity): void;
}

/** How a teacher ends an activity of a class, or gives it new dates. The sheets for it come one at a time. */
export function useActivityChanges({ activityId: onlyId, logEnd }: Given) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [chosenId, choose] = useState<string | null>(null);
  const activityId = onlyId ?? chosenId;
  const activity = useAppSelector((state) => activityId && getReadersActivityResource(state, activityId)?.data) || null;
  const syllabusId = activity?.syllabusId;
  const syllabus = useAppSelector((state) =>
    syllabusId ? getSyllabusWithSubjectsResourceSelector(syllabusId)(state).data : undefined,
  );
  const color = getSyllabusColor(syllabus ?? {});
  const isEnding = useAppSelector((state) => state.homeworksEndStatus[activityId ?? ''] === 'pending');
  const [open, setOpen] = useState<SheetName | null>(null);

  // Where this feature is off, new dates turn an activity for the classroom into one for home, and the teacher is told.
  const asksForSituation = useFeature('classroom-homework-scheduling');
  const [known, setKnown] = useState(activity);
  const [isTold, setTold] = useState(true);
  if (known !== activity) {
    setKnown(activity);
    const hasMoved = known?.id === activity?.id && known?.intendedSituation === 'classroom';
    if (hasMoved && activity?.intendedSituation === 'home' && !asksForSituation) setTold(false);
  }

  async function end(activity: Activity) {
    // A second press does nothing while the first one's request runs.
    if (getState().homeworksEndStatus[activity.id] === 'pending') return;
    logEnd(activity);
    // The action tells of a failure itself.
    const ended = await dispatch(prematurelyEndActivity(activity));
    if (ended) dispatch(triggerNotification('A atividade foi encerrada com sucesso', 'info'));
  }

  const turn = useOneAtATime(open !== 'end' && !isTold ? 'told' : open);
  const getSheet = (name: SheetName | 'told') => {
    const { visible, onHide: onLeft } = turn(name);
    return { visible, onLeft, onHide: () => (name === 'told' ? setTold(true) : setOpen(null)) };
  };
  const openFor = (name: SheetName) => (chosen: Activity) => {
    choose(chosen.id);
    setOpen(name);
  };
  return {
    end: (chosen: Activity) => void end(chosen),
    askToEnd: openFor('end'),
    reschedule: openFor('dates'),
    sheets: (
      <>
        <EndActivityModal
          {...getSheet('end')}
          color={color}
          endActivity={() => activity && void end(activity)}
          isEnding={isEnding}
        />
        <IntendedSituationChangedModal {...getSheet('told')} color={color} endDate={activity?.endDate} />
        <RescheduleHomeworkModal
          {...getSheet('dates')}
          activityId={activityId}
          showIntendedSituationChangerModal={
            asksForSituation ? () => setOpen((present) => present ?? 'situation') : undefined
          }
        />
        <HomeworkIntendedSituationChangeModal {...getSheet('situation')} activityId={activityId} />
      </>
    ),
  };
}
