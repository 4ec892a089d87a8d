import type { Syllabus } from '@/model/records/syllabus';
import type { StepKind, StepsByKind } from '@/store/writes/steps';
import { type Comments, comments } from './comments';
import { type Corrections, corrections } from './corrections';
import { type HeldMaterial, material } from './material';
import { plan } from './plan';
import type { WriteKind } from './WriteKind';

/** What the school holds of each. */
export interface HeldByKind {
  comments: Comments;
  corrections: Corrections;
  material: HeldMaterial;
  plan: Syllabus;
}

export const kinds: { [Kind in StepKind]: WriteKind<StepsByKind[Kind], HeldByKind[Kind]> } = {
  comments,
  corrections,
  material,
  plan,
};
