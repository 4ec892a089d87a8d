import { ask, longestExport } from '@/actions/ask';
import { requireInterval } from '@/actions/selectedInterval';
import { saveSteps } from '@/actions/writes/saveSteps';
import { platformUrl } from '@/common/addresses';
import { logError } from '@/common/reports/log';
import { findShownActivity } from '@/data/selectors/listedActivity';
import { getPlaceInClass } from '@/data/selectors/placeInClass';
import { findInClass } from '@/model/activities/classHomework';
import { completeActivity } from '@/model/activities/completeActivity';
import { printOfActivity } from '@/model/activities/printOfActivity';
import { activitiesAdapter } from '@/model/adapters/activitiesAdapter';
import type { Activity, ActivityDraft, GroupSchedule, KeptActivity } from '@/model/records/activity';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { removeFromState, saveInState } from './activities';
import { takeInHand } from './activitiesInHand';
import { sync } from './activitySync';
import { deleteHomework } from './deleteHomework';

type Template = Activity | ActivityDraft;

/** An activity for each class. */
const buildActivities = (state: AppState, template: Template, schedules: GroupSchedule[]) =>
  schedules.map(({ studentGroupId, studentGroupTags, dates, assignedStudents, wasAssignedToWholeClass }) => {
    const { idInClass: id } = getPlaceInClass(state, template.id, studentGroupId);
    const tagIds = studentGroupTags.map((tag) => tag.id);
    const ofClass = { id, ...dates, studentGroupId, tagIds, assignedStudents, wasAssignedToWholeClass };
    // What the school has counted was until the dates of the template.
    return { ...completeActivity(template), ...ofClass, countedAt: undefined };
  });

const isScheduled = ({ dates }: GroupSchedule) => Boolean(dates.startDate && dates.endDate);

/** Keeps the activities of the scheduled classes on the device and syncs them. Resolves with their ids. */
export const schedule =
  (template: Template, schedules: GroupSchedule[]): Deferred<Promise<string[]>> =>
  async (dispatch, getState) => {
    const activities = buildActivities(getState(), template, schedules.filter(isScheduled));
    for (const activity of activities) dispatch(saveInState(activity));
    await dispatch(sync());
    return activities.map(({ id }) => id);
  };

/** Gives each scheduled class its activity. Then the draft goes. */
export const saveSchedulesRemote =
  (template: Template, schedules: GroupSchedule[]): Deferred<Promise<KeptActivity[]>> =>
  async (dispatch, getState) => {
    const activities = buildActivities(getState(), { ...template, isDraft: false }, schedules.filter(isScheduled));
    if (activities.length === 0) return [];
    requireInterval(getState());
    const steps = activities.map((activity) => ({
      draftId: template.id,
      studentGroupId: activity.studentGroupId,
      idInClass: activity.id,
      homework: activitiesAdapter.serialize(activity),
    }));
    // Whoever has prepared it may leave meanwhile: it must not go as a draft, too.
    const letGo = takeInHand(template.id);
    try {
      const held = await dispatch(saveSteps('homework', template.id, steps));
      // A draft too many does no harm: it gives no class a second homework.
      dispatch(dropDraft(template.id, held)).catch(logError);
      return steps.flatMap((step) => findInClass(held, step) ?? []);
    } finally {
      letGo();
    }
  };

/** What another device has made of it meanwhile stays. */
const dropDraft =
  (id: string, found: KeptActivity[]): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const held = findShownActivity(getState(), id);
    const theirs = found.find((one) => one.id === id);
    // A list that is older than the reply may still call it a draft.
    if (!held?.isDraft || theirs?.isDraft === false) return;
    dispatch(removeFromState(held));
    // What the school has confirmed carries no trace. What was never sent is nowhere else.
    const prints = held.trace?.known ?? [printOfActivity(held)];
    const isOurs = !theirs || prints.includes(printOfActivity(theirs));
    if (isOurs && prints.length > 0) await dispatch(deleteHomework(held));
  };

/** Exports an activity for each class to Google Drive, to be printed: it has neither dates nor students. */
export const saveAndExportActivities =
  (template: Template, schedules: GroupSchedule[], driveAccessToken: string): Deferred<Promise<Activity[]>> =>
  async (dispatch, getState) => {
    const offline = { dates: { startDate: null, endDate: null }, assignedStudents: [], wasAssignedToWholeClass: false };
    const printed = buildActivities(
      getState(),
      template,
      schedules.map((one) => ({ ...one, ...offline })),
    );
    try {
      const params = requireInterval(getState());
      const reply = await ask(getState().user, `${platformUrl}/activities/save-and-export`, {
        method: 'POST',
        timeout: longestExport,
        headers: { 'X-Google-Drive-Access-Token': driveAccessToken },
        body: activitiesAdapter.toRemote(printed),
      });
      const activities = activitiesAdapter.fromRemote({ activities: reply });
      dispatch({ type: 'ACTIVITY_EXPORT_SUCCESS', activities, params });
      return activities;
    } catch (error) {
      dispatch({ type: 'ACTIVITY_EXPORT_ERROR', error });
      throw error;
    }
  };
