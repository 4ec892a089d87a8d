/*
 * Holds the sheets for ending an activity, giving it new dates and changing its situation, and a
 * notice that the situation has changed. The caller owns which sheet is open, while the notice is
 * decided here, by comparing the activity's situation with the one seen last. useOneAtATime takes
 * the single name that is wanted and gives each sheet its visibility and a handler for when it has
 * left.
 */
import { useState } from 'react';
import { useOneAtATime } from '@/kit/modals/useOneAtATime';
import type { Activity } from '@/model/records/activity';
import { useAppSelector, useFeature } from '@/store/hooks';
import { HomeworkIntendedSituationChangeModal, RescheduleHomeworkModal } from '@/ui/activities/activitySheets';
import { EndActivityModal, IntendedSituationChangedModal } from './HomeworkModals';

type SheetName = 'end' | 'dates' | 'situation';

interface ReportSheetsProps {
  activity: Activity;
  color: string;
  open: SheetName | null;
  /**
   * Takes a function of the present value, so that a late request can give way: 'situation' is set
   * below only if no other sheet is open.
   */
  setOpen(change: (present: SheetName | null) => SheetName | null): void;
  endActivity(): void;
}

/** The sheets with which a teacher changes an activity that runs, one at a time. */
export function ReportSheets({ activity, color, open, setOpen, endActivity }: ReportSheetsProps) {
  // Where this is off, new dates make homework of what was meant for the classroom, and the teacher is told.
  const asksForSituation = useFeature('classroom-homework-scheduling');
  const isEnding = useAppSelector((state) => state.homeworksEndStatus[activity.id] === 'pending');
  const [situation, setSituation] = useState(activity.intendedSituation);
  const [isTold, setTold] = useState(true);
  // React allows state to be set while drawing if a condition ends it, and here the two are equal
  // on the next pass.
  if (situation !== activity.intendedSituation) {
    setSituation(activity.intendedSituation);
    // From 'classroom' to 'home' with the feature off, the notice becomes due. A situation that
    // was unset before brings none.
    if (situation && activity.intendedSituation === 'home' && !asksForSituation) setTold(false);
  }

  // A notice that is due goes before the other sheets but not before 'end': with open at 'dates'
  // the name is 'told', with open at 'end' it waits, as isTold stays false until the notice is
  // hidden.
  const turn = useOneAtATime(open !== 'end' && !isTold ? 'told' : open);
  const getSheet = (name: SheetName | 'told') => {
    const { visible, onHide: onLeft } = turn(name);
    return { visible, onLeft, onHide: () => (name === 'told' ? setTold(true) : setOpen(() => null)) };
  };
  return (
    <>
      <EndActivityModal {...getSheet('end')} color={color} endActivity={endActivity} isEnding={isEnding} />
      <IntendedSituationChangedModal {...getSheet('told')} color={color} endDate={activity.endDate} />
      <RescheduleHomeworkModal
        {...getSheet('dates')}
        activity={activity}
        showIntendedSituationChangerModal={
          asksForSituation ? () => setOpen((present) => present ?? 'situation') : undefined
        }
      />
      <HomeworkIntendedSituationChangeModal {...getSheet('situation')} activity={activity} />
    </>
  );
}
