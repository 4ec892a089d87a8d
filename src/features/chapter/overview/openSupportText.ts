import { track } from '@/common/reports/track';
import { openLink } from '@/kit/openLink';
import type { Chapter } from '@/model/models/Chapter';

/** Opens a chapter's support text, which lies outside of the app. */
export function openSupportText(chapter: Chapter, syllabusId = 'Não associado') {
  const { id, subject, supportTextUrl, title } = chapter;
  if (!supportTextUrl) return;
  const properties = {
    Subject: subject?.name,
    SyllabusId: syllabusId,
    'Chapter title': title,
    ChapterId: id,
    'file URL': supportTextUrl,
  };
  track('Chapter - Open Support Text', properties);
  void openLink(supportTextUrl);
}
