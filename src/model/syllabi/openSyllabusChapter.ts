import type { ScreenNavigator } from '@/kit/navigation';
import type { Syllabus } from '@/model/records/syllabus';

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
