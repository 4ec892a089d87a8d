import { useMemo, useState } from 'react';
import { saveSteps } from '@/actions/writes/saveSteps';
import type { Syllabus } from '@/model/records/syllabus';
import { getLastingEdits, isSamePlan, type PlanEdit, withPlanEdits } from '@/model/syllabi/planEdits';
import { useAppDispatch } from '@/store/hooks';

interface Edits<Plan> {
  edits: readonly PlanEdit[];
  /** What the school held when the save that is under way began: until it ends the plan on screen stands on that. */
  before: Plan | null;
}

/** What somebody plans, laid over what the school holds, also when a colleague's changes come in meanwhile. */
export function usePlanEdits<Plan extends Syllabus>(stored: Plan) {
  const dispatch = useAppDispatch();
  const [{ edits, before }, set] = useState<Edits<Plan>>({ edits: [], before: null });
  const base = before ?? stored;
  const plan = useMemo(() => withPlanEdits(base, edits), [base, edits]);
  const hasChanges = useMemo(() => !isSamePlan(plan, base), [plan, base]);

  const [edit] = useState(() => (next: PlanEdit) => set((known) => ({ ...known, edits: [...known.edits, next] })));
  async function save() {
    set((known) => ({ ...known, before: stored }));
    let saved = 0;
    try {
      await dispatch(saveSteps('plan', plan.id, getLastingEdits(base, edits)));
      saved = edits.length;
    } finally {
      set((known) => ({ edits: known.edits.slice(saved), before: null }));
    }
  }
  return { plan, hasChanges, edit, save };
}
