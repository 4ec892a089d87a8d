import type { User } from '../models/User';
import type { ExtraContentDraft } from '../records/materials';

/** A post in which nothing stands yet. */
export const startMaterial = (user: User, syllabusId: string): ExtraContentDraft => ({
  id: '',
  organizationId: user.organizationId,
  syllabusId,
  isAnnouncement: true,
  teacherName: user.name,
  teachersMembershipId: user.membershipId,
  teachersPictureUri: null,
  chapterId: null,
  text: '',
  attachments: [],
});
