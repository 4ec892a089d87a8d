import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';

import type { Answer, DeliveryStatus, Feedback, HelpedMe, WrittenActivity } from '../wire/activities';
import type { Comment, ExtraContent, Highlight, PortfolioPost } from '../wire/materials';
import type { FamilyContact, Organization, Role, StudentGroup, Tag } from '../wire/people';
import type { StudyPlan } from '../wire/studyGuide';
import type {
  BinaryRating,
  ChapterProgress,
  ChapterRating,
  Subject,
  Syllabus,
  SyllabusInterval,
} from '../wire/syllabi';
import type { Instant } from '../wire/values';

/** A person's account. One account may have several memberships. */
export type User = {
  id: string;
  username: string;
  password: string;
  full_name: string;
  email: string | null;
  picture: string | null;
  /** What the drawn portrait shows; only people of the sample have one. */
  look?: string;
  must_update_password: boolean;
};

export type Membership = {
  id: string;
  user_id: string;
  organization_id: string;
  roles: Role[];
  tag_ids: string[];
  student_group_ids: string[];
  family_contacts: FamilyContact[];
  products: string[];
  /** Half of the access token. A new one ends every session of the membership. */
  secret: string;
  updated_at: Instant;
  signedup_at: Instant | null;
  /** Each consent as it was sent. */
  accepted_terms: Record<string, unknown>[];
  main_student_group_edited_at: Instant | null;
};

/** Somebody who has left. Of them the school keeps what they wrote, and no name. */
export type FormerMember = Pick<Membership, 'id' | 'organization_id' | 'student_group_ids'>;

export type Invite = {
  token: string;
  organization_id: string;
  roles: Role[];
  full_name: string;
  contact_email: string;
  school_unit_id: string;
  school_year_id: string | null;
  /** What a new teacher will teach. */
  syllabus_id: string | null;
  year: number;
  products: string[];
  membership_id: string | null;
};

export type ChapterAnswer = Omit<Answer, 'activity_id'> & { chapter_id: string };

export type StoredComment = Comment & { syllabus_id: string; student_group_id: string };

export type StoredSyllabus = Omit<Syllabus, 'teachers' | 'expected_duration'> & { organization_id: string };

export type StoredStudyPlan = StudyPlan & { membership_id: string };

/** `was_forced`: handed in by the device, as an exam's time ran out. */
export type Delivery = DeliveryStatus & { was_forced?: boolean };

/** Everything that changes while the school runs. Plain JSON, so that a file can keep it. */
export type State = {
  organizations: Organization[];
  tags: (Tag & { organization_id: string })[];
  users: User[];
  memberships: Membership[];
  formerMembers: FormerMember[];
  invites: Invite[];
  studentGroups: StudentGroup[];
  subjects: Subject[];
  syllabi: StoredSyllabus[];
  intervals: SyllabusInterval[];
  activities: WrittenActivity[];
  deliveries: Delivery[];
  answers: Answer[];
  feedbacks: Feedback[];
  fullyGraded: Record<string, boolean>;
  helpedMes: HelpedMe[];
  chapterAnswers: ChapterAnswer[];
  chapterProgress: ChapterProgress[];
  chapterRatings: (ChapterRating & { membership_id: string })[];
  binaryRatings: (BinaryRating & { membership_id: string })[];
  highlights: Highlight[];
  extraContents: ExtraContent[];
  comments: StoredComment[];
  portfolioPosts: PortfolioPost[];
  studyPlans: StoredStudyPlan[];
  seenTips: Record<string, unknown>;
  /** Uploaded files by name: type and Base64 text. */
  files: Record<string, { type: string; data: string }>;
};

export const readState = (file: string | undefined): State | null =>
  file && existsSync(file) ? (JSON.parse(readFileSync(file, 'utf8')) as State) : null;

export const writeState = (file: string, state: State): void => {
  writeFileSync(`${file}.new`, JSON.stringify(state));
  renameSync(`${file}.new`, file);
};
