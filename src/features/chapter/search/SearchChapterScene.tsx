import { useMemo, useState } from 'react';
import { Keyboard } from 'react-native';
import { track } from '@/common/reports/track';
import { search } from '@/common/textSearchIndex';
import { getCollectionsWithSubjectsResource } from '@/data/selectors/collectionResources';
import { getIntervalSyllabiResourceSelector } from '@/data/selectors/syllabi';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import type { Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import { getSyllabusChapterIds } from '@/model/syllabi/chapterPlans';
import { useAppSelector } from '@/store/hooks';
import { UnpublishedChapterModal } from '@/ui/chapters/UnpublishedChapterModal';
import { useChapterSearchIndex } from '@/ui/chapters/useChapterSearchIndex';
import { getPlannedDescriptions } from './getPlannedDescriptions';
import { type FoundChapter, SearchChapter } from './SearchChapter';

interface SceneProps {
  navigator: ScreenNavigator;
}

/** Finds a chapter by its title, topics or headings, among those that are planned in the selected interval. */
export function SearchChapterScene({ navigator }: SceneProps) {
  const interval = useAppSelector(getSelectedSyllabusInterval);
  if (interval) return <SearchInInterval interval={interval} navigator={navigator} />;
  return <EscapablePermanentErrorComponent buttonType="close" onEscape={() => navigator.pop()} />;
}

function SearchInInterval({ interval, navigator }: SceneProps & { interval: SyllabusInterval }) {
  const syllabi = useAppSelector(getIntervalSyllabiResourceSelector(interval.displayName));
  const collections = useAppSelector(getCollectionsWithSubjectsResource);
  return (
    <ResourceDependency leave="close" resources={{ syllabi, collections }}>
      {(data) => <SearchInSyllabi collections={data.collections} navigator={navigator} syllabi={data.syllabi} />}
    </ResourceDependency>
  );
}

interface SearchInSyllabiProps extends SceneProps {
  collections: NonNullable<ReturnType<typeof getCollectionsWithSubjectsResource>['data']>;
  syllabi: readonly Syllabus[];
}

function SearchInSyllabi({ collections, navigator, syllabi }: SearchInSyllabiProps) {
  const [textForSearch, setTextForSearch] = useState('');
  const [isUnpublishedShown, showUnpublished] = useState(false);
  const index = useChapterSearchIndex(
    useMemo(() => getPlannedDescriptions(syllabi, collections), [syllabi, collections]),
  );
  const found = useMemo(() => index && search(index, textForSearch, { limit: 20 }), [index, textForSearch]);

  function openChapter({ id: chapterId, collectionId, published }: FoundChapter) {
    Keyboard.dismiss();
    if (!published) return showUnpublished(true);
    const syllabus = syllabi.find(
      (one) => one.collectionId === collectionId && getSyllabusChapterIds(one).includes(chapterId),
    );
    navigator.push(
      syllabus
        ? { screen: 'ChapterOverview', props: { syllabusId: syllabus.id, chapterId } }
        : { screen: 'PreviewChapterVersionOverview', props: { chapterId } },
    );
  }
  function openScanner() {
    navigator.present({ screen: 'QRCodeScanner' });
    track('QRCodeScanner Opened', { 'Accessed From': 'SearchChapterScene' });
  }
  return (
    <>
      <SearchChapter
        found={found}
        onChapterPress={openChapter}
        onChangeText={setTextForSearch}
        onClose={() => navigator.pop()}
        onScannerPress={openScanner}
        textForSearch={textForSearch}
      />
      <UnpublishedChapterModal onHide={() => showUnpublished(false)} visible={isUnpublishedShown} />
    </>
  );
}
