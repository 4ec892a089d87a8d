import type { Activity, KeptActivity } from '@/model/records/activity';
import type { Syllabus } from '@/model/records/syllabus';
import type { StepKind, StepsByKind } from '@/store/writes/steps';
import { activity } from './activity';
import { chapterProgress, type HeldProgress } from './chapterProgress';
import { type Comments, comments } from './comments';
import { type Corrections, corrections } from './corrections';
import { homework } from './homework';
import { type HeldMaterial, material } from './material';
import { plan } from './plan';
import type { WriteKind } from './WriteKind';

/** What the school holds, for each kind of thing. */
export interface HeldByKind {
  activity: Activity;
  chapterProgress: HeldProgress;
  comments: Comments;
  corrections: Corrections;
  homework: KeptActivity[];
  material: HeldMaterial;
  plan: Syllabus;
}

export const kinds: { [Kind in StepKind]: WriteKind<StepsByKind[Kind], HeldByKind[Kind]> } = {
  activity,
  chapterProgress,
  comments,
  corrections,
  homework,
  material,
  plan,
};
