import { union } from 'es-toolkit';
import { ask, longestExport } from '@/actions/ask';
import { requireInterval } from '@/actions/selectedInterval';
import { platformUrl } from '@/common/addresses';
import { readRefusal } from '@/data/network/readRefusal';
import { findShownActivity } from '@/data/selectors/listedActivity';
import { completeActivity } from '@/model/activities/completeActivity';
import { printOfActivity, printOfTask } from '@/model/activities/printOfActivity';
import { activitiesAdapter } from '@/model/adapters/activitiesAdapter';
import type { Activity, ActivityDraft, GroupSchedule, KeptActivity } from '@/model/records/activity';
import { uuid } from '@/platform/random';
import type { Deferred } from '@/store/deferredActions';
import { removeFromState, saveInState, upsertRemote } from './activities';
import { takeInHand } from './activitiesInHand';
import { findUnseen, sync } from './activitySync';
import { deleteHomework } from './deleteHomework';

type Template = Activity | ActivityDraft;

/**
 * An activity for each class. The template's id stays with the class that has it, else the first gets it, unless it is
 * taken. An attempt whose reply was lost may have succeeded: so the ids stay until all are saved.
 */
const buildActivities =
  (template: Template, schedules: GroupSchedule[], isTaken = false): Deferred<Activity[]> =>
  (dispatch, getState) => {
    if (schedules.length === 0) return [];
    const owner = schedules.find(({ studentGroupId }) => studentGroupId === template.studentGroupId) ?? schedules[0];
    const open = getState().openSchedules[template.id];
    const idsByClass = { ...(open?.idsByClass ?? (isTaken ? {} : { [owner?.studentGroupId ?? '']: template.id })) };
    const activities = schedules.map(
      ({ studentGroupId, studentGroupTags, dates, assignedStudents, wasAssignedToWholeClass }) => {
        const id = idsByClass[studentGroupId] ?? uuid();
        idsByClass[studentGroupId] = id;
        const tagIds = studentGroupTags.map((tag) => tag.id);
        const ofClass = { id, ...dates, studentGroupId, tagIds, assignedStudents, wasAssignedToWholeClass };
        // What the school has counted was until the dates of the template.
        return { ...completeActivity(template), ...ofClass, countedAt: undefined };
      },
    );
    const known = union(open?.known ?? [], activities.map(printOfActivity));
    dispatch({ type: 'SCHEDULE_CHANGED', templateId: template.id, schedule: { idsByClass, known } });
    return activities;
  };

const close = ({ id: templateId }: Template) => ({ type: 'SCHEDULE_CHANGED', templateId }) as const;

const isScheduled = ({ dates }: GroupSchedule) => Boolean(dates.startDate && dates.endDate);

/** Keeps the activities of the scheduled classes on the device and syncs them. Resolves with their ids. */
export const schedule =
  (template: Template, schedules: GroupSchedule[]): Deferred<Promise<string[]>> =>
  async (dispatch) => {
    const activities = dispatch(buildActivities(template, schedules.filter(isScheduled)));
    for (const activity of activities) dispatch(saveInState(activity));
    await dispatch(sync());
    dispatch(close(template));
    return activities.map(({ id }) => id);
  };

/**
 * Gives each scheduled class its activity, all in one request. Of what the device keeps as a draft nothing is left then,
 * and what else has come into its place at the school stays there.
 */
export const saveSchedulesRemote =
  (template: Template, schedules: GroupSchedule[]): Deferred<Promise<KeptActivity[]>> =>
  async (dispatch, getState) => {
    const scheduled = schedules.filter(isScheduled);
    const isFirstAttempt = !(template.id in getState().openSchedules);
    const unseen = isFirstAttempt ? await dispatch(findUnseen(template.id)) : undefined;
    const isTaken = unseen !== undefined && !isGivenAgain(unseen, template, scheduled);
    const studentGroupId = unseen?.studentGroupId ?? template.studentGroupId;
    const given = { ...template, studentGroupId, isDraft: false };
    const activities = dispatch(buildActivities(given, scheduled, isTaken));
    // Whoever has prepared it may leave meanwhile: it must not go as a draft, too.
    const letGo = takeInHand(template.id);
    const saved = await dispatch(upsertRemote(getState().user.token, activities))
      .catch((error: unknown) => {
        // No class has got what was refused: it stays the draft that it was.
        const { status = 500 } = readRefusal(error);
        if (isFirstAttempt && status < 500) dispatch(close(template));
        throw error;
      })
      .finally(letGo);
    if (activities.length > 0 && !saved.some(({ id }) => id === template.id)) await dispatch(dropDraft(template));
    dispatch(close(template));
    return saved;
  };

/** A whole class that has the same to do already must not have it twice. */
const isGivenAgain = (found: Activity, template: Template, schedules: GroupSchedule[]) =>
  !found.isDraft &&
  printOfTask(found) === printOfTask(completeActivity(template)) &&
  schedules.some((one) => one.studentGroupId === found.studentGroupId && one.wasAssignedToWholeClass);

/** Its id has gone to no class, or to one that was taken out after a lost reply. */
const dropDraft =
  (template: Template): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const held = findShownActivity(getState(), template.id);
    if (held?.isDraft) dispatch(removeFromState(held));
    const mayBeOurs = Object.values(getState().openSchedules[template.id]?.idsByClass ?? {}).includes(template.id);
    // A draft too many does no harm.
    if (mayBeOurs)
      await dispatch(deleteHomework({ ...completeActivity(template), isDraft: true })).catch(() => undefined);
  };

/** Exports an activity for each class to Google Drive, to be printed: it has neither dates nor students. */
export const saveAndExportActivities =
  (template: Template, schedules: GroupSchedule[], driveAccessToken: string): Deferred<Promise<Activity[]>> =>
  async (dispatch, getState) => {
    const offline = { dates: { startDate: null, endDate: null }, assignedStudents: [], wasAssignedToWholeClass: false };
    const printed = dispatch(
      buildActivities(
        template,
        schedules.map((one) => ({ ...one, ...offline })),
      ),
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
      dispatch(close(template));
      return activities;
    } catch (error) {
      dispatch({ type: 'ACTIVITY_EXPORT_ERROR', error });
      throw error;
    }
  };
