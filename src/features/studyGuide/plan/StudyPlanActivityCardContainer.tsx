/*
 * Turns a step of the plan into a card and connects its two presses to navigation. The button
 * starts an analytics event and presents the screen on which the step is done; the chapter's name
 * presents the chapter overview. The presented screen gets callbacks to mark the step as done and
 * to finish that event.
 */
import { memo } from 'react';
import { finishTracking, startTracking } from '@/common/reports/trackEvent';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { STUDY_PLAN_ACTIVITY_EVENTS } from '@/model/students/studyEvents';
import { activitiesInfo } from '@/model/studyGuide/activitiesInfo';
import { getSyllabusAndChapterNames } from '@/model/studyGuide/activityTitle';
import type { ShownActivity } from '@/model/studyGuide/joinWeek';
import { describeActivity } from './describeActivity';
import { getActivityRoute } from './getActivityRoute';
import { StudyPlanActivityCard } from './StudyPlanActivityCard';
import { useMarkAsDone } from './useMarkAsDone';

interface StudyPlanActivityCardContainerProps {
  activity: ShownActivity;
  studyPlanId: string;
  color: string;
  onFinishActivity?(activityId: string): void;
}

/**
 * Shared by startTracking and finishTracking, so that both refer to the same event.
 */
const opened = { nameConfig: { Mixpanel: STUDY_PLAN_ACTIVITY_EVENTS.Opened } };

/** The card of a step. It opens the screen on which the student does the step. */
export const StudyPlanActivityCardContainer = memo(function StudyPlanActivityCardContainer(
  props: StudyPlanActivityCardContainerProps,
) {
  const { activity, color } = props;
  const { activityId, chapterId, syllabusId, type } = activity;
  const navigator = useNavigator();
  // Takes all the props, as it is here that the plan's id and onFinishActivity are put to use.
  const markAsDone = useMarkAsDone(props);
  const names = getSyllabusAndChapterNames(activity.activityTitle);

  const open = () => {
    startTracking({ ...opened, getProps: () => ({ mixpanelEventProperties: describeActivity(activity) }) });
    // What each kind of step needs. The title here is just the chapter's name, while the analytics
    // get the full activityTitle.
    const step = {
      activityId,
      activityTitle: names.chapterName,
      chapterId,
      syllabusId,
      onMarkAsDone: markAsDone,
      finishTrackingEvent: () => finishTracking(opened),
    };
    navigator.present(getActivityRoute(activity, step, color));
  };
  return (
    <StudyPlanActivityCard
      {...names}
      color={color}
      isMarkedAsDone={activity.isMarkedAsDone}
      onPress={open}
      onTitlePress={() => navigator.present({ screen: 'ChapterOverview', props: { chapterId, syllabusId } })}
      secondaryTitle={activitiesInfo[type].title}
      whereItLeads={activitiesInfo[type].callToActionAriaLabel}
    />
  );
});
