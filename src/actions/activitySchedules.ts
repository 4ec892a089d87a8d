import { platformUrl } from '@/common/constants';
import { completeActivity } from '@/model/activities/completeActivity';
import { activitiesAdapter } from '@/model/adapters/activitiesAdapter';
import type { Activity, ActivityDraft, GroupSchedule, KeptActivity } from '@/model/records/activity';
import { uuid } from '@/platform/random';
import type { Deferred } from '@/store/deferredActions';
import { saveInState, sync, upsertRemote } from './activities';
import { ask } from './ask';
import { requireInterval } from './selectedInterval';

type Template = Activity | ActivityDraft;

/**
 * The id of each class's activity, by template, until all are saved. An attempt whose reply was lost may have
 * succeeded: the next one must not give the classes a second activity.
 */
const chosenIds = new Map<string, Map<string, string>>();

function chooseId(template: Template, studentGroupId: string, owner: string) {
  const ids = chosenIds.get(template.id) ?? new Map([[owner, template.id]]);
  const id = ids.get(studentGroupId) ?? uuid();
  chosenIds.set(template.id, ids.set(studentGroupId, id));
  return id;
}

/** An activity for each class. The template's id stays with the class that has it, else the first gets it. */
function buildActivities(template: Template, schedules: GroupSchedule[]): Activity[] {
  const owner = schedules.find(({ studentGroupId }) => studentGroupId === template.studentGroupId) ?? schedules[0];
  return schedules.map(({ studentGroupId, studentGroupTags, dates, assignedStudents, wasAssignedToWholeClass }) => ({
    ...completeActivity(template),
    id: chooseId(template, studentGroupId, owner?.studentGroupId ?? studentGroupId),
    ...dates,
    studentGroupId,
    tagIds: studentGroupTags.map(({ id }) => id),
    assignedStudents,
    wasAssignedToWholeClass,
  }));
}

const isScheduled = ({ dates }: GroupSchedule) => Boolean(dates.startDate && dates.endDate);

/** Keeps the activities of the scheduled classes on the device and syncs them. Resolves with their ids. */
export const schedule =
  (template: Template, schedules: GroupSchedule[]): Deferred<Promise<string[]>> =>
  async (dispatch) => {
    const activities = buildActivities(template, schedules.filter(isScheduled));
    for (const activity of activities) dispatch(saveInState(activity));
    await dispatch(sync());
    chosenIds.delete(template.id);
    return activities.map(({ id }) => id);
  };

/** Gives each scheduled class its activity, all in one request. */
export const saveSchedulesRemote =
  (template: Template, schedules: GroupSchedule[]): Deferred<Promise<KeptActivity[]>> =>
  async (dispatch, getState) => {
    const activities = buildActivities({ ...template, isDraft: false }, schedules.filter(isScheduled));
    const saved = await dispatch(upsertRemote(getState().user.token, activities));
    chosenIds.delete(template.id);
    return saved;
  };

/** Exports an activity for each class to Google Drive, to be printed: it has neither dates nor students. */
export const saveAndExportActivities =
  (template: Template, schedules: GroupSchedule[], driveAccessToken: string): Deferred<Promise<Activity[]>> =>
  async (dispatch, getState) => {
    const offline = { dates: { startDate: null, endDate: null }, assignedStudents: [], wasAssignedToWholeClass: false };
    const printed = buildActivities(
      template,
      schedules.map((one) => ({ ...one, ...offline })),
    );
    try {
      const params = requireInterval(getState());
      const reply = await ask(getState().user, `${platformUrl}/activities/save-and-export`, {
        method: 'POST',
        headers: { 'X-Google-Drive-Access-Token': driveAccessToken },
        body: activitiesAdapter.toRemote(printed),
      });
      const activities = activitiesAdapter.fromRemote({ activities: reply });
      dispatch({ type: 'ACTIVITY_EXPORT_SUCCESS', activities, params });
      chosenIds.delete(template.id);
      return activities;
    } catch (error) {
      dispatch({ type: 'ACTIVITY_EXPORT_ERROR', error });
      throw error;
    }
  };
