/*
 * Sends the request for a study plan, then checks in the store whether the week now has one. A
 * failure is logged and shown to the student, but does not end the run: the check follows in
 * either case. If no plan is found, the reports are fetched again, which brings in a plan that the
 * school made without the app learning of it.
 */
import { createStudyPlan } from '@/actions/studyPlan';
import { logError } from '@/common/reports/log';
import { track } from '@/common/reports/track';
import { fetchResources } from '@/data/resources/fetchResources';
import { getStudyGuideReportsResource } from '@/data/selectors/studyGuide';
import { useSending } from '@/kit/useSending';
import type { StudyGuideReport } from '@/model/records/materials';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { STUDY_PLAN_EVENTS } from '@/model/students/studyEvents';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';

/** Asks the school to make a plan for a week. */
export function useStudyPlanCreation(syllabusInterval: SyllabusInterval) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [isCreatingStudyPlan, send] = useSending();
  // A function, because the reports must be read after the request. A value taken while drawing
  // would be out of date by then.
  const getReports = () => getStudyGuideReportsResource(syllabusInterval)(getState());

  const create = ({ weekStartDate, weekEndDate }: StudyGuideReport) =>
    send(async () => {
      try {
        await dispatch(createStudyPlan(weekStartDate, weekEndDate, syllabusInterval));
        track({ Mixpanel: STUDY_PLAN_EVENTS.Created, Intercom: STUDY_PLAN_EVENTS.Created }, () => ({
          'Start Date': new Date(weekStartDate).toISOString(),
          'End Date': new Date(weekEndDate).toISOString(),
        }));
      } catch (error) {
        logError(error);
        dispatch(triggerNotification('Houve um erro na criação do plano de estudos, tente novamente', 'error'));
      }
      // Only the end date has to match, and the report must hold a plan. The fetch is not awaited,
      // so it does not prolong the run, and it logs its own errors.
      const hasPlan = getReports().data?.some((report) => report.weekEndDate === weekEndDate && report.studyPlan);
      // The school may have made the plan all the same: its reply may be lost, or name other days than the request.
      if (!hasPlan) void fetchResources([getReports()], dispatch, getState().user, { force: true }).catch(logError);
    });
  return [isCreatingStudyPlan, create] as const;
}
