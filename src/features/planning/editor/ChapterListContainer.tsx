import { useCallback, useMemo, useRef, useState } from 'react';
import { pluralize } from '@/common/stringUtils';
import { BottomDrawer } from '@/kit/modals/BottomDrawer';
import type { DrawerHandle } from '@/kit/modals/Drawer';
import type { ScreenNavigator } from '@/kit/navigation';
import { useSecondTaps } from '@/kit/touch/useSecondTaps';
import { useLatest } from '@/kit/useLatest';
import type { JoinedSyllabus } from '@/model/records/syllabus';
import { MAX_CHAPTER_DURATION } from '@/model/syllabi/durations';
import { openSyllabusChapterOverview } from '@/model/syllabi/openSyllabusChapter';
import type { PlanEdit } from '@/model/syllabi/planEdits';
import type { ChapterRow } from '@/ui/chapters/card/ChapterCard';
import { logChangeDurationEvent, logPeriodsUpdateEvent, logRemoveChapterEvent } from '../planningEvents';
import { ChapterList } from './ChapterList';
import { type PlanningCardActions, PlanningChapterCard } from './PlanningChapterCard';
import { type CardRow, getMove, keepSameRows, type PlanRow } from './planRows';

interface ChapterListContainerProps {
  navigator: ScreenNavigator;
  rows: PlanRow[];
  /** As the school holds it. */
  stored: JoinedSyllabus;
  isReadOnly: boolean;
  isCoordinator: boolean;
  onEdit(edit: PlanEdit): void;
}

const durations = Array.from({ length: MAX_CHAPTER_DURATION }, (_, index) => ({
  text: `${index + 1} ${pluralize(index + 1, 'aula')}`,
}));

const findCard = (cards: readonly CardRow[], chapter: ChapterRow) =>
  cards.find(({ chapterData }) => chapterData === chapter) ?? null;

/** Turns what people do with the cards into edits of the plan. */
export function ChapterListContainer(props: ChapterListContainerProps) {
  const { navigator, stored, isReadOnly, isCoordinator, onEdit } = props;
  const [rows, setRows] = useState(props.rows);
  const sameRows = keepSameRows(rows, props.rows);
  if (sameRows !== rows) setRows(sameRows);

  const drawer = useRef<DrawerHandle>(null);
  const [chosen, setChosen] = useState<CardRow | null>(null);
  const cards = sameRows.filter((row) => row.kind === 'card');
  const latest = useLatest({ navigator, stored, onEdit, cards });
  const isSecondTap = useSecondTaps();
  const actions = useMemo<PlanningCardActions>(() => {
    const onOpenChapter: PlanningCardActions['onOpenChapter'] = (chapterId, tab) =>
      openSyllabusChapterOverview(latest.current.navigator, latest.current.stored, chapterId, tab);
    if (isReadOnly) return { onOpenChapter };
    return {
      onOpenChapter,
      onChooseDuration(chapter) {
        setChosen(findCard(latest.current.cards, chapter));
        drawer.current?.show();
      },
      onRemoveChapter(chapter) {
        const { cards, onEdit, stored } = latest.current;
        const card = findCard(cards, chapter);
        if (!card || isSecondTap()) return;
        logRemoveChapterEvent(stored, chapter.chapterDescription);
        const { id } = chapter.chapterDescription;
        const equal = cards.filter(({ chapterData }) => chapterData.chapterDescription.id === id);
        onEdit({ kind: 'remove', plan: card.key, chapterId: id, left: equal.length - 1 });
      },
    };
  }, [isReadOnly, isSecondTap, latest]);

  function changeDuration(index: number) {
    if (index < 0 || !chosen) return;
    const duration = index + 1;
    logChangeDurationEvent(stored, chosen.chapterData.chapterDescription, duration);
    onEdit({ kind: 'change duration', plan: chosen.key, duration });
  }

  const isMoveTold = useRef(false);
  function move(from: number, to: number) {
    const edit = getMove(sameRows, from, to);
    if (!edit) return;
    if (!isMoveTold.current) logPeriodsUpdateEvent(stored);
    isMoveTold.current = true;
    onEdit(edit);
  }

  const renderCard = useCallback(
    ({ chapterData, label }: CardRow) => (
      <PlanningChapterCard
        actions={actions}
        chapterData={chapterData}
        label={label}
        showHomeworksAndExtraContents={isCoordinator}
      />
    ),
    [actions, isCoordinator],
  );
  return (
    <>
      <ChapterList onMove={isReadOnly ? undefined : move} renderCard={renderCard} rows={sameRows} />
      {/* For the number of lessons of a chapter: all cards share this drawer. */}
      <BottomDrawer
        isUpper={false}
        onPress={changeDuration}
        options={durations}
        ref={drawer}
        selectedOptionIndex={(chosen?.chapterData.duration ?? 0) - 1}
      />
    </>
  );
}
