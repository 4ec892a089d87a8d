/*
 * Turns a `ContentCard` and the colours of its subject into the props of `LectureContent`, and
 * lays two optional parts below the scrolling page: the highlight tutorial and the switch for the
 * page's solutions. Nothing is stored here. Whether solutions are shown comes in as
 * `showSolutions`, and a press on the switch only reports the card's id, so the parent has to pass
 * the new value back.
 */
import { View } from 'react-native';
import { stripHtmlTags } from '@/common/htmlUtils';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { countExercisesInContent } from '@/model/chapters/exercisesInContent';
import type { ContentCard } from '@/model/models/ContentCard';
import type { SubjectData } from '@/model/records/syllabus';
import { HighlightTutorial } from './HighlightTutorial';
import { LectureContent, type LectureContentProps } from './LectureContent';
import { PageSolutions } from './PageSolutions';

/**
 * These props are derived from the card, except `onScroll`, which a card doesn't offer to its
 * parent. The rest goes to `LectureContent` unchanged, spread before the derived props so that
 * those win.
 */
type ContentProps = Omit<
  LectureContentProps,
  | 'boxes'
  | 'cardTitle'
  | 'cardType'
  | 'numberOfQuestions'
  | 'primaryColor'
  | 'secondaryColor'
  | 'contentContainerStyle'
  | 'onScroll'
>;

export interface LectureCardProps extends ContentProps {
  card: ContentCard;
  /** Of its chapter. */
  isLastCard: boolean;
  /**
   * `secondaryColor` may be null here. It becomes undefined on the way down, because only
   * undefined lets the default of `LectureContent`, the primary colour, apply.
   */
  subject: Pick<SubjectData, 'color' | 'secondaryColor'>;
  highlightTutorialVisible?: boolean;
  onHighlightTutorialDismiss?(): void;
  /** The reader may open the solutions of a whole page. */
  canShowSolutions?: boolean;
  /**
   * Without this callback the switch isn't drawn, even if `canShowSolutions` is true.
   */
  onShowSolutionToggle?(cardId: string): void;
}

/** One page among those of its chapter. */
export const LectureCard = ({
  card,
  isLastCard,
  subject,
  highlightTutorialVisible = false,
  onHighlightTutorialDismiss,
  canShowSolutions = false,
  onShowSolutionToggle,
  ...content
}: LectureCardProps) => (
  <View style={styles.card}>
    <LectureContent
      {...content}
      boxes={card.boxes}
      cardTitle={stripHtmlTags(card.title)}
      cardType={card.type}
      numberOfQuestions={countExercisesInContent(card)}
      primaryColor={subject.color}
      secondaryColor={subject.secondaryColor ?? undefined}
      contentContainerStyle={isLastCard ? styles.lastPage : styles.anyPage}
    />
    {highlightTutorialVisible && (
      <View style={content.showNavigationBar && styles.besideOutline}>
        <HighlightTutorial onHighlightTutorialDismiss={onHighlightTutorialDismiss} />
      </View>
    )}
    {canShowSolutions && onShowSolutionToggle && (
      <PageSolutions card={card} areShown={!!content.showSolutions} onToggle={onShowSolutionToggle} />
    )}
  </View>
);
LectureCard.displayName = 'LectureCard';

const styles = styleSheet.create({
  card: { flex: 1, overflow: 'hidden' },
  anyPage: { paddingBottom: 80 },
  // Room below, so that nobody has to read the last box at the lower edge of the screen.
  lastPage: { paddingBottom: 300 },
  besideOutline: { marginLeft: layoutConstants.SIDE_MENU_WIDTH },
});
