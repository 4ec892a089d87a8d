import type { Syllabus } from '@/model/records/syllabus';
import type { StepKind, StepsByKind } from '@/store/writes/steps';
import { plan } from './plan';
import type { WriteKind } from './WriteKind';

/** What the school holds of each. */
export interface HeldByKind {
  plan: Syllabus;
}

export const kinds: { [Kind in StepKind]: WriteKind<StepsByKind[Kind], HeldByKind[Kind]> } = { plan };
