import type { ReactNode } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { oneTimeShow } from '@/kit/tips/oneTimeShow';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { isSyllabusIntervalCurrent } from '@/model/syllabi/intervals';
import { useAppSelector } from '@/store/hooks';
import type { HighlightRequests } from '../pages/useHighlightTouches';
import { HighlightSheets } from './HighlightSheets';
import { type Highlighted, type HighlightTips, useHighlighting } from './useHighlighting';

/** What a page needs for its highlights. The functions must stay the same, or all pages are drawn again. */
export interface PageMarks extends HighlightRequests {
  onHighlightDeleteRequested?(highlight: ChapterHighlight): void;
  highlightTutorialVisible?: boolean;
  onHighlightTutorialDismiss?(): void;
}

type HighlightableWrapperProps = Highlighted & { children(marks: PageMarks): ReactNode };

/** Lets readers highlight the paragraphs of the pages inside, and write notes on them. */
export const HighlightableWrapper = oneTimeShow(
  'highlightTutorialDone',
  'shareHighlightTutorialDone',
)(function HighlightableWrapper({ children, ...props }: HighlightableWrapperProps & HighlightTips) {
  const highlighting = useHighlighting(props);
  const { chapter, syllabus, oneTimeReady, highlightTutorialDone } = props;
  const isCurrent = useAppSelector((state) => isSyllabusIntervalCurrent(getSelectedSyllabusInterval(state)));
  const canHighlight = Boolean(syllabus) && isCurrent;
  return (
    <View style={styles.filled}>
      {children({
        ...highlighting.actions.requests,
        canHighlight,
        highlightTutorialVisible: canHighlight && oneTimeReady && !highlightTutorialDone,
      })}
      <HighlightSheets {...highlighting} chapter={chapter} canHighlight={canHighlight} isCurrent={isCurrent} />
    </View>
  );
});

const styles = styleSheet.create({ filled: { flex: 1 } });
