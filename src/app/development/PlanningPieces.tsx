import { colors } from '@/common/styles/colors';
import { PeriodModalContent } from '@/features/planning/chapterBank/PeriodModalContent';
import { PlanningChapterCard } from '@/features/planning/editor/PlanningChapterCard';
import { SchoolYearSuggestionChip, SchoolYearSuggestionLabel } from '@/features/planning/SuggestionLabel';
import { PlanningDurationCard } from '@/features/planning/savedPlan/PlanningDurationCard';
import { ImageHeader } from '@/features/planning/summary/ImageHeader';
import { makeChapterRow, makeDescription } from '@/model/syllabi/fixtures';
import { longText, Piece } from './Piece';

const nothing = () => {};
const fits = { color: colors.BLUE, text: 'Sugestão - 6° ano', showWarning: false };
const doesNotFit = { color: undefined, text: 'Sugestão - 1ª série', showWarning: true };
const actions = { onChooseDuration: nothing, onOpenChapter: nothing, onRemoveChapter: nothing };
const planned = makeChapterRow({ duration: 6, isStarted: true });
const late = makeChapterRow({ chapterDescription: makeDescription({ title: longText }), isDelayed: true });
const periods = [{ chapterPlans: [{ chapterId: 'a', duration: 4 }] }, { chapterPlans: [] }];

/** The pieces with which teachers plan a year. */
export const PlanningPieces = () => (
  <>
    <Piece name="SchoolYearSuggestionLabel">
      <SchoolYearSuggestionLabel {...fits} />
      <SchoolYearSuggestionLabel {...doesNotFit} />
    </Piece>
    <Piece name="SchoolYearSuggestionChip">
      <SchoolYearSuggestionChip {...fits} />
      <SchoolYearSuggestionChip {...doesNotFit} />
    </Piece>
    <Piece isRow={false} name="PlanningChapterCard">
      <PlanningChapterCard actions={actions} chapterData={planned} label={fits} showHomeworksAndExtraContents={false} />
      <PlanningChapterCard
        actions={{ onOpenChapter: nothing }}
        chapterData={late}
        label={doesNotFit}
        showHomeworksAndExtraContents={false}
      />
    </Piece>
    <Piece isRow={false} name="PeriodModalContent">
      <PeriodModalContent onChoose={nothing} primaryColor={colors.GREEN} syllabus={{ periods }} />
    </Piece>
    <Piece isRow={false} name="PlanningDurationCard">
      <PlanningDurationCard currentDuration={54} expectedDuration={160} primaryColor={colors.GREEN} />
    </Piece>
    <Piece isRow={false} name="ImageHeader">
      <ImageHeader onClosePress={nothing} subtitle="6° ano - 2026" title="Ciências 6º ano" />
    </Piece>
  </>
);
