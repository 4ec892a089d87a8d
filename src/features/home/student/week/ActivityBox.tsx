import { memo } from 'react';
import { getSyllabusWithSubjectsResourceSelector } from '@/data/selectors/syllabus';
import { BasicPermanentErrorComponent } from '@/kit/feedback/errorViews';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { isExam } from '@/model/activities/kinds';
import type { ActivityStatusSnapshot } from '@/model/activities/statusClock';
import type { Activity } from '@/model/records/activity';
import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';
import { useAppSelector } from '@/store/hooks';
import { WithActivityStatus } from '@/ui/activities/WithActivityStatus';
import { ExamBox } from './ExamBox';
import { HomeworkBox } from './HomeworkBox';

interface ActivityBoxProps {
  activity: Activity;
  inThePast: boolean;
  onPress: (activity: Activity) => void;
}

/** The props of `ExamBox` and `HomeworkBox`. */
export interface BoxProps {
  activity: Activity;
  /** Where the activity stands now. Texts, button and press all go by it, so that they can't contradict each other. */
  status: ActivityStatusSnapshot;
  syllabus: Syllabus & Pick<JoinedSyllabus, 'mainSubject'>;
  inThePast: boolean;
  onPress: () => void;
}

/** An activity in the student's week. */
export const ActivityBox = memo(function ActivityBox({ activity, inThePast, onPress }: ActivityBoxProps) {
  const resource = useAppSelector(getSyllabusWithSubjectsResourceSelector(activity.syllabusId));
  const Box = isExam(activity) ? ExamBox : HomeworkBox;
  return (
    <ResourceDependency resources={{ syllabus: resource }}>
      {({ syllabus }) =>
        syllabus ? (
          <WithActivityStatus activity={activity}>
            {(status) => (
              <Box
                activity={activity}
                status={status}
                syllabus={syllabus}
                inThePast={inThePast}
                onPress={() => onPress(activity)}
              />
            )}
          </WithActivityStatus>
        ) : (
          <BasicPermanentErrorComponent />
        )
      }
    </ResourceDependency>
  );
});
