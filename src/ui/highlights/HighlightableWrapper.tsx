import { orderBy, partition } from 'es-toolkit';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { defaultSubjectColors } from '@/common/constants';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { getHighlightables } from '@/model/highlights/getHighlightables';
import { isMyHighlight } from '@/model/highlights/isMyHighlight';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { Paragraph } from '@/model/records/chapter';
import { isSyllabusIntervalCurrent } from '@/model/syllabi/intervals';
import { useAppSelector } from '@/store/hooks';
import { useOneAtATime } from '../modals/useOneAtATime';
import type { HighlightRequests } from '../pages/useHighlightTouches';
import { oneTimeShow } from '../tips/oneTimeShow';
import { EditHighlightModal } from './editor/EditHighlightModal';
import { ViewHighlightsModal } from './list/ViewHighlightsModal';
import { ShareHighlightTutorialModal } from './ShareHighlightTutorialModal';
import { type Highlighted, type HighlightTips, useHighlighting } from './useHighlighting';

/** What a page needs for its marks. The functions stay the same for as long as the chapter is open. */
export interface PageMarks extends HighlightRequests {
  onHighlightDeleteRequested?(highlight: ChapterHighlight): void;
  highlightTutorialVisible?: boolean;
  onHighlightTutorialDismiss?(): void;
}

type HighlightableWrapperProps = Highlighted & { children(marks: PageMarks): ReactNode };

/** Lets readers mark the paragraphs of the pages inside, and write on their marks. */
export const HighlightableWrapper = oneTimeShow(
  'highlightTutorialDone',
  'shareHighlightTutorialDone',
)(function HighlightableWrapper({ children, ...props }: HighlightableWrapperProps & HighlightTips) {
  const { sheet, edited, listed, isSharingNew, actions } = useHighlighting(props);
  const { chapter, syllabus, oneTimeReady, highlightTutorialDone } = props;
  const user = useAppSelector((state) => state.user);
  const isCurrent = useAppSelector((state) => isSyllabusIntervalCurrent(getSelectedSyllabusInterval(state)));
  const canHighlight = Boolean(syllabus) && isCurrent;
  const turn = useOneAtATime(sheet);

  const present = listed && findPresent(getHighlightables(chapter), listed);
  const isMine = (highlight: ChapterHighlight) => isMyHighlight(highlight, user);
  const [own, others] = partition(present?.highlights ?? [], isMine);
  const primaryColor = (chapter.subject ?? defaultSubjectColors).color;
  return (
    <View style={styles.filled}>
      {children({
        ...actions.requests,
        canHighlight,
        highlightTutorialVisible: canHighlight && oneTimeReady && !highlightTutorialDone,
      })}
      <ShareHighlightTutorialModal
        {...turn('shareTutorial')}
        onShare={actions.tryToShare}
        onTutorialDone={actions.endShareTutorial}
        primaryColor={primaryColor}
      />
      <EditHighlightModal
        {...turn('editHighlight')}
        highlight={edited}
        onClose={actions.close}
        onDelete={actions.remove}
        onSave={actions.save}
        primaryColor={colors.BLUE_TWO}
        shouldAnimateSwitchToggle={isSharingNew}
        showDefaultHashtags={user.isStudent()}
        showShareButton={user.isTeacher() && isCurrent}
      />
      <ViewHighlightsModal
        {...turn('viewHighlights')}
        highlights={[...newestFirst(own), ...newestFirst(others)]}
        onDismiss={actions.close}
        onRequestCreate={() => present && actions.requests.onCreateHighlightRequested(present, present)}
        onRequestEdit={actions.requests.onEditHighlightRequested}
        primaryColor={primaryColor}
        showCreateEmptyView={canHighlight && own.length === 0}
      />
    </View>
  );
});

/** Its record changes with its marks. */
const findPresent = (paragraphs: readonly Paragraph[], { content, highlightAnchor }: Paragraph) =>
  paragraphs.find((one) => one.highlightAnchor === highlightAnchor && one.content === content);

/** What was made on this device has no date until it comes back. */
const newestFirst = (highlights: ChapterHighlight[]) =>
  orderBy(highlights, [({ updatedAt }) => updatedAt?.getTime() ?? Number.POSITIVE_INFINITY], ['desc']);

const styles = styleSheet.create({ filled: { flex: 1 } });
