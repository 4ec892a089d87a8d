import type { ExtraContentData } from '@/model/records/materials';

export const makeExtraContent = (fields: Partial<ExtraContentData> = {}): ExtraContentData => ({
  id: 'content',
  organizationId: 'school',
  syllabusId: 'syllabus',
  isAnnouncement: true,
  title: 'Saída',
  attachments: [],
  teacherName: 'Caio',
  teachersMembershipId: 'caio',
  teachersPictureUri: null,
  createdAt: new Date(),
  updatedAt: new Date(),
  ...fields,
});
