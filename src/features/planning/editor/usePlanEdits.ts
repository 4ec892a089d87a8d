import { useMemo, useState } from 'react';
import { saveSteps } from '@/actions/writes/saveSteps';
import type { Syllabus } from '@/model/records/syllabus';
import { getLastingEdits, isSamePlan, type PlanEdit, withPlanEdits } from '@/model/syllabi/planEdits';
import { findOpenEdits, openPlan } from '@/store/forms/openForms';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';

/**
 * What somebody plans, laid over what the school holds, also when a colleague's changes come in meanwhile. The steps lie
 * in the store until the school has them.
 */
export function usePlanEdits<Plan extends Syllabus>(stored: Plan) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const edits = useAppSelector((state) => findOpenEdits(state, stored.id));
  /** What the school held when the save that is under way began: until it ends the plan on screen stands on that. */
  const [before, setBefore] = useState<Plan | null>(null);
  const base = before ?? stored;
  const plan = useMemo(() => withPlanEdits(base, edits), [base, edits]);
  const hasChanges = useMemo(() => !isSamePlan(plan, base), [plan, base]);

  const edit = (next: PlanEdit) => dispatch(openPlan(base, [...findOpenEdits(getState(), stored.id), next]));
  async function save() {
    setBefore(stored);
    try {
      await dispatch(saveSteps('plan', plan.id, getLastingEdits(base, edits)));
    } finally {
      setBefore(null);
    }
  }
  return { plan, hasChanges, edit, save, discard: () => dispatch(openPlan(base, [])) };
}
