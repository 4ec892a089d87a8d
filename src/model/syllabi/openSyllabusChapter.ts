import type { Syllabus } from '@/model/records/syllabus';
import type { ScreenNavigator } from '@/ui/navigation';

type Presenter = Pick<ScreenNavigator, 'present'>;

export function openSyllabusChapterOverview(
  navigator: Presenter,
  syllabus: Pick<Syllabus, 'id'>,
  chapterId: string,
  initialTab?: string,
) {
  navigator.present({ screen: 'ChapterOverview', props: { syllabusId: syllabus.id, chapterId, initialTab } });
}

export function openSyllabusChapterPreview(
  navigator: Presenter,
  { collectionId }: Pick<Syllabus, 'collectionId'>,
  chapterId: string,
) {
  navigator.present({ screen: 'PreviewChapterVersionOverview', props: { collectionId, chapterId } });
}
