import { useState } from 'react';
import { Animated, View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { BottomModal } from '@/kit/modals/BottomModal';
import type { SchoolYearSegment, Syllabus } from '@/model/records/syllabus';
import { showSuggestionWarning } from '@/model/syllabi/durations';
import { getYearSegment } from '@/model/tags/schoolYearSegmentUtils';
import type { ListedChapter } from './bankChapters';
import { PeriodModalContent } from './PeriodModalContent';
import { SuggestionAlertModalContent } from './SuggestionAlertModalContent';

interface PlanningAddChapterModalProps {
  /** The chapter to add; null closes the sheet. */
  chapter: ListedChapter | null;
  syllabus: Syllabus;
  segments: readonly SchoolYearSegment[];
  primaryColor: string;
  onAddChapter(chapter: ListedChapter, periodIndex: number): void;
  onHide(): void;
}

/** Asks into which period a chapter goes. A chapter of another segment than the plan's has to be confirmed first. */
export function PlanningAddChapterModal({ chapter, onHide, ...props }: PlanningAddChapterModalProps) {
  // `chapter` turns null as the sheet begins to close. Until the sheet has gone, it still shows the last chapter.
  const [shown, setShown] = useState(chapter);
  if (chapter && chapter !== shown) setShown(chapter);
  return (
    <BottomModal onDismissRequest={onHide} onHide={() => setShown(null)} visible={chapter !== null}>
      {shown && <Questions {...props} chapter={shown} key={shown.id} onHide={onHide} />}
    </BottomModal>
  );
}

function Questions({
  chapter,
  syllabus,
  segments,
  primaryColor,
  onAddChapter,
  onHide,
}: PlanningAddChapterModalProps & { chapter: ListedChapter }) {
  const { schoolYearId } = syllabus;
  const { schoolYearSegmentId } = chapter;
  const [isWarning, setWarning] = useState(() => showSuggestionWarning(schoolYearSegmentId, segments, schoolYearId));
  const [opacity] = useState(() => new Animated.Value(1));
  const fade = (toValue: number, duration: number) =>
    Animated.timing(opacity, { toValue, duration, useNativeDriver: true });
  const showPeriods = () =>
    fade(0.5, 200).start(() => {
      setWarning(false);
      fade(1, 400).start();
    });
  return (
    <Animated.View style={{ opacity }}>
      <View style={[styles.content, isWarning && styles.middle]}>
        {isWarning ? (
          <SuggestionAlertModalContent
            chapterSegment={segments.find(({ id }) => id === schoolYearSegmentId)?.fullName ?? ''}
            onCancel={onHide}
            onContinue={showPeriods}
            primaryColor={primaryColor}
            syllabusSchoolYearId={schoolYearId}
            syllabusSegment={getYearSegment(segments, schoolYearId)?.fullName ?? ''}
          />
        ) : (
          <PeriodModalContent
            onChoose={(periodIndex) => onAddChapter(chapter, periodIndex)}
            primaryColor={primaryColor}
            syllabus={syllabus}
          />
        )}
      </View>
    </Animated.View>
  );
}

const styles = styleSheet.create({
  content: { minHeight: 370, padding: 24 },
  middle: { alignItems: 'center', gap: 16, justifyContent: 'center' },
});
