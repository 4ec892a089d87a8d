import { changeEntry } from '@/common/changes';
import type { AttachmentInForm } from '@/model/attachments/attachmentsReducer';
import type { ExtraContentData, ExtraContentDraft } from '@/model/records/materials';
import type { Syllabus } from '@/model/records/syllabus';
import { isSamePlan, type PlanEdit, withPlanEdits } from '@/model/syllabi/planEdits';
import type { AppAction } from '../actionTable';

export interface OpenMaterial {
  draft: ExtraContentDraft;
  /** What the school held when the form began, or what has arrived there of a new post since. Absent in older files. */
  base?: ExtraContentData;
  /** With the files of photos that are still to be sent. Absent in older files. */
  entries?: readonly AttachmentInForm[];
  /** Its teacher wants the classes to have it: only an outcome, or an empty title, ends that. */
  isSent?: boolean;
}

export interface OpenPlan {
  edits: readonly PlanEdit[];
}

/** What stands in a form whose writer might not have come back, or has left it while it was sent. */
export type OpenForm = OpenMaterial | OpenPlan;

export interface FormActions {
  /** Without a form there is nothing left to keep. */
  FORM_KEPT: { place: string; form?: OpenForm };
}

/** By where the form was begun. */
export function openForms(state: Record<string, OpenForm> = {}, action: AppAction) {
  return action.type === 'FORM_KEPT' ? changeEntry(state, action.place, () => action.form) : state;
}

export const isMaterial = (form: OpenForm): form is OpenMaterial => 'draft' in form;

const placeOfPlan = (id: string) => `plan/${id}`;
const none: readonly PlanEdit[] = [];

export function findOpenEdits({ openForms }: { openForms: Record<string, OpenForm> }, planId: string) {
  const form = openForms[placeOfPlan(planId)];
  return form && 'edits' in form ? form.edits : none;
}

/** Where the steps change nothing in the plan, nothing is unfinished. */
export const openPlan = (plan: Syllabus, edits: readonly PlanEdit[]): AppAction => ({
  type: 'FORM_KEPT',
  place: placeOfPlan(plan.id),
  form: isSamePlan(withPlanEdits(plan, edits), plan) ? undefined : { edits },
});
