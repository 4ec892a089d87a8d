import type { ExtraContentData, ExtraContentDraft } from '@/model/records/materials';
import { attachmentsAdapter } from './attachmentsAdapter';
import { asSent, expected, fields, instant, label, listOf, optional, orNull, stamp, tagSets, text } from './readers';

export const extraContentAdapter = {
  fromRemote(json: unknown): ExtraContentData {
    const read = fields(json);
    const chapterId = read('chapter_id', optional(text));
    const teacher = read('teacher_info', orNull(readTeacher));
    const sent = asSent<Record<string, unknown>>(json);
    return {
      id: read('id', text),
      organizationId: read('organization_id', expected(text)),
      teacherName: teacher?.name ?? '',
      teachersMembershipId: read('teachers_membership_id', expected(text)),
      teachersPictureUri: teacher?.pictureUri ?? null,
      studentGroupIds: read('student_group_ids', optional(listOf(text))),
      tagIds: read('tag_ids', optional(tagSets)),
      syllabusId: read('syllabus_id', expected(text)),
      chapterId,
      createdAt: read('created_at', expected(stamp(instant))),
      updatedAt: read('updated_at', expected(stamp(instant))),
      title: read('title', optional(text)),
      text: read('text', optional(text)),
      commentThreadsResourceId: read('resource_thread_scope_id', optional(text)),
      attachments: read('attachments', attachmentsAdapter.fromRemote),
      isAnnouncement: !chapterId,
      // The service sends these two fields only to some people. For all others they stay absent, and are not sent back.
      ...('student_extra_content_view' in sent && { studentExtraContentView: sent.student_extra_content_view }),
      ...('viewers_membership_ids' in sent && {
        viewersMembershipIds: read('viewers_membership_ids', optional(listOf(text))),
      }),
    };
  },

  toRemote: (content: ExtraContentDraft, withId = false) => ({
    organization_id: content.organizationId,
    teachers_membership_id: content.teachersMembershipId,
    student_group_ids: content.studentGroupIds,
    chapter_id: content.chapterId,
    syllabus_id: content.syllabusId,
    created_at: content.createdAt,
    updated_at: content.updatedAt,
    text: content.text,
    title: content.title,
    attachments: attachmentsAdapter.toRemote(content.attachments),
    student_extra_content_view: content.studentExtraContentView,
    viewers_membership_ids: content.viewersMembershipIds,
    id: withId ? content.id : undefined,
  }),
};

function readTeacher(json: unknown) {
  const read = fields(json);
  return { name: read('full_name', label), pictureUri: read('profile_picture_uri', optional(text)) };
}
