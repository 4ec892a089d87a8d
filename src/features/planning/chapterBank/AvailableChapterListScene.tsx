import { useCallback, useMemo, useState } from 'react';
import { requireRecord } from '@/common/invariant';
import { track } from '@/common/reports/track';
import { search } from '@/common/textSearchIndex';
import { getCollectionsWithSubjects } from '@/data/selectors/collections';
import { getSchoolYearSegmentsResource } from '@/data/selectors/syllabusResources';
import { getSyllabusSuggestionsResource } from '@/data/selectors/syllabusSuggestions';
import type { ScreenNavigator } from '@/kit/navigation';
import { useLatest } from '@/kit/useLatest';
import { useWayOut } from '@/kit/useWayOut';
import type { Syllabus } from '@/model/records/syllabus';
import { openSyllabusChapterPreview } from '@/model/syllabi/openSyllabusChapter';
import { getSchoolYearIdByChapterId, getSuggestionLabel } from '@/model/syllabi/suggestions';
import { useAppSelector } from '@/store/hooks';
import { useChapterSearchIndex } from '@/ui/chapters/useChapterSearchIndex';
import { AvailableChapterList } from './AvailableChapterList';
import { BankChapterCard } from './BankChapterCard';
import { getBankChapters, type ListedChapter, listChapters } from './bankChapters';
import { PlanningAddChapterModal } from './PlanningAddChapterModal';

interface AvailableChapterListSceneProps {
  navigator: ScreenNavigator;
  /** The plan with the changes that nobody has saved yet. */
  syllabus: Syllabus;
  primaryColor: string;
  onAddChapters(added: { chapter: ListedChapter; duration: number | undefined }[], periodIndex: number): void;
}

/** The bank: chapters of the book that fit the plan. It closes as soon as one of them is added to the plan. */
export function AvailableChapterListScene(props: AvailableChapterListSceneProps) {
  const { navigator, primaryColor, onAddChapters } = props;
  const syllabus = requireRecord(props.syllabus, 'Expected the plan that takes a chapter');
  const { baseSuggestionId, schoolYearId } = syllabus;
  const collection = useAppSelector((state) => getCollectionsWithSubjects(state).objects[syllabus.collectionId]);
  // Not fetched here: the plan's editor, from which this screen opens, has fetched suggestions and segments.
  const suggestions = useAppSelector((state) => getSyllabusSuggestionsResource(state).data);
  const segments = useAppSelector((state) => getSchoolYearSegmentsResource(state).data) ?? noSegments;
  const [textForSearch, setTextForSearch] = useState('');
  const [selected, setSelected] = useState<ListedChapter | null>(null);

  const chapters = useMemo(
    () => getBankChapters(collection?.chapterDescriptions, syllabus, suggestions),
    [collection, syllabus, suggestions],
  );
  const index = useChapterSearchIndex(chapters);
  const listed = useMemo(() => {
    const found = textForSearch ? index && search(index, textForSearch, { limit: 20 }) : chapters;
    return found && listChapters(found, syllabus);
  }, [chapters, index, syllabus, textForSearch]);

  const labels = useMemo(
    () =>
      suggestions?.some(({ id }) => id === baseSuggestionId)
        ? {
            schoolYearIdByChapterId: getSchoolYearIdByChapterId(suggestions, baseSuggestionId, schoolYearId),
            segments,
            syllabusSchoolYearId: schoolYearId,
          }
        : null,
    [suggestions, segments, baseSuggestionId, schoolYearId],
  );
  const latest = useLatest({ navigator, syllabus });
  const renderCard = useCallback(
    (chapter: ListedChapter) => (
      <BankChapterCard
        chapter={chapter}
        label={labels && getSuggestionLabel(chapter, labels)}
        onSelect={setSelected}
        onView={(id) => openSyllabusChapterPreview(latest.current.navigator, latest.current.syllabus, id)}
        primaryColor={primaryColor}
      />
    ),
    [labels, latest, primaryColor],
  );

  const close = useWayOut(() => navigator.pop());
  function changeText(text: string) {
    if (text && !textForSearch) track('Planning - Search for a Chapter', { Syllabus: syllabus.title });
    setTextForSearch(text);
  }
  function add(chapter: ListedChapter, periodIndex: number) {
    setSelected(null);
    onAddChapters([{ chapter, duration: chapter.duration }], periodIndex);
    close();
  }
  return (
    <AvailableChapterList
      chapters={listed}
      onChangeTextSearch={changeText}
      onClose={close}
      renderCard={renderCard}
      textForSearch={textForSearch}
    >
      <PlanningAddChapterModal
        chapter={selected}
        onAddChapter={add}
        onHide={() => setSelected(null)}
        primaryColor={primaryColor}
        segments={segments}
        syllabus={syllabus}
      />
    </AvailableChapterList>
  );
}

const noSegments: [] = [];
