import { useEffect, useRef } from 'react';
import { track } from '@/common/reports/track';
import type { AttachmentInForm } from '@/model/attachments/attachmentsReducer';
import type { ExtraContentDraft } from '@/model/records/materials';
import type { JoinedSyllabus } from '@/model/records/syllabus';
import { getStudentGroupsEventProperties } from '@/model/studentGroups/studentGroupUtils';
import { getSyllabusSchoolYearName } from '@/model/syllabi/presentation';

const tell = (done: string, syllabus: JoinedSyllabus, properties: object) => {
  const name = `Extra Content - Teacher ${done}`;
  const origin = { Syllabus: syllabus.title, 'Accessed From': 'SyllabusFeed' };
  track({ Mixpanel: name, Intercom: name }, { ...origin, ...properties });
};

export const trackSaved = (syllabus: JoinedSyllabus, post: ExtraContentDraft, chapterTitle?: string) =>
  tell('saved extra content', syllabus, {
    'Chapter Title': chapterTitle,
    'Number of Attachments': post.attachments.length,
    'Has Message': !!post.text,
    'Has Title': !!post.title,
    ...getStudentGroupsEventProperties(
      syllabus.studentGroupsFromStudentGroupIds.filter(({ id }) => post.studentGroupIds?.includes(id)),
    ),
  });

/** Tells analytics of each attachment that is added or removed. When a form opens, its attachments count as added. */
export function useAttachmentEvents(syllabus: JoinedSyllabus, entries: readonly AttachmentInForm[]) {
  const before = useRef<readonly AttachmentInForm[]>([]);
  useEffect(() => {
    const without = (some: readonly AttachmentInForm[], others: readonly AttachmentInForm[]) =>
      some.filter(({ id }) => !others.some((other) => other.id === id));
    const changes = {
      'added attachment': without(entries, before.current),
      'removed attachment': without(before.current, entries),
    };
    before.current = entries;
    for (const [change, changed] of Object.entries(changes)) {
      for (const { object } of changed) {
        tell(change, syllabus, { 'Attachment Type': object.type, Year: getSyllabusSchoolYearName(syllabus) });
      }
    }
  }, [entries, syllabus]);
}
