import { type ReactNode, useState } from 'react';
import { submitHomeworkFeedback } from '@/actions/activities/homeworkFeedback';
import { takeOverUnsavedWork } from '@/common/unsavedWork';
import {
  getActivityUnpublishedFeedbacks,
  getActivityUnsyncedFeedbacks,
  isFeedbackPublicationInProgress,
  isFeedbackSavingInProgress,
} from '@/data/selectors/activityFeedbacks';
import { isAssignment, isExam } from '@/model/activities/kinds';
import type { Activity } from '@/model/records/activity';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { TeacherActivityReportHeader } from '@/ui/grading/TeacherActivityReportHeader';
import { ActivityFeedbackSubmitModal } from './ActivityFeedbackSubmitModal';

interface CorrectionsHeaderProps {
  activity: Activity;
  canEditFeedback: boolean;
  onBack(): void;
  /** Gets how many corrections were sent, and whether they were handed back or only saved. */
  onSubmitted(count: number, isPublished: boolean): void;
  studentsSelector?: ReactNode;
}

/** The header with the buttons that save the corrections, and hand them back to the class. */
export function CorrectionsHeader({
  activity,
  canEditFeedback,
  onBack,
  onSubmitted,
  studentsSelector,
}: CorrectionsHeaderProps) {
  const { id: activityId } = activity;
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const hasUnpublished = useAppSelector((state) => getActivityUnpublishedFeedbacks(state, activityId).length > 0);
  const hasUnsaved = useAppSelector((state) => getActivityUnsyncedFeedbacks(state, activityId).length > 0);
  const isSaving = useAppSelector(isFeedbackSavingInProgress);
  const isPublishing = useAppSelector(isFeedbackPublicationInProgress);
  const [isAsking, setAsking] = useState(false);
  const isBusy = isSaving || isPublishing;

  const submit = (publish: boolean) => {
    // Only for assignments: the screen of exercises fetches the report anew as it is left.
    const fetchHomeworkReportOnSuccess = isAssignment(activity);
    dispatch(submitHomeworkFeedback({ homeworkId: activityId, publish, fetchHomeworkReportOnSuccess }));
    // `submitHomeworkFeedback` has also stored the grade or comment that was being typed: so it is counted, too.
    const getSent = publish ? getActivityUnpublishedFeedbacks : getActivityUnsyncedFeedbacks;
    onSubmitted(getSent(getState(), activityId).length, publish);
  };
  const askOrPublish = () => {
    // A grade that is still being typed counts, too.
    takeOverUnsavedWork(activityId);
    const isGraded = getActivityUnpublishedFeedbacks(getState(), activityId).some(({ grade }) => grade);
    if (isExam(activity) && isGraded) setAsking(true);
    else submit(true);
  };
  return (
    <>
      <TeacherActivityReportHeader
        canEditFeedback={canEditFeedback}
        isExam={isExam(activity)}
        onBackButtonPress={onBack}
        publishButton={
          <TeacherActivityReportHeader.PublishButton
            disabled={isBusy || !hasUnpublished}
            isPublishingFeedback={isPublishing}
            onPublishFeedbacks={askOrPublish}
          />
        }
        saveButton={
          <TeacherActivityReportHeader.SaveButton
            disabled={isBusy || !hasUnsaved}
            isSavingFeedback={isSaving}
            onSaveFeedbacks={() => submit(false)}
          />
        }
        studentsSelector={studentsSelector}
      />
      <ActivityFeedbackSubmitModal
        isVisible={isAsking}
        onClose={() => setAsking(false)}
        onConfirmPress={() => submit(true)}
      />
    </>
  );
}
