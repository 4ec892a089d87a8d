/*
 * Renders the boxes of a page in a scroll view and, in wide windows, readers' notes beside them.
 * The role of the user decides which boxes are left to draw. The hooks work together through
 * `scroll`: paragraphs report their anchors to it by way of `PageContext`, the notes are placed by
 * these anchors, and the first place, the kept place and the touches scroll with it. They also
 * share one selected highlight. Two layout events start the work: that of the scroll view goes to
 * the first place, that of the text places the notes.
 */
import { useContext, useMemo, useRef } from 'react';
import { type ScrollViewProps, type StyleProp, View, type ViewInstance, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { OrientationContext, useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { ArrowKeyScrollView } from '@/kit/lists/ArrowKeyScrollView';
import { KeyboardRoom } from '@/kit/typing/KeyboardRoom';
import { getContentRestrictions } from '@/model/chapters/contentRestrictions';
import { isLargeEnoughForSideNotes } from '@/model/highlights/sideNotes';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { ContentBox } from '@/model/models/ContentBox';
import { Platform } from '@/platform/Platform';
import { useAppSelector } from '@/store/hooks';
import { PageContext } from '../cells/PageContext';
import { BoxRenderer } from './BoxRenderer';
import { CardTitle } from './CardTitle';
import { PageColumns } from './PageColumns';
import { PageNotes } from './PageNotes';
import { PracticePageHeader } from './PracticePageHeader';
import { type FirstPlace, useFirstPlace } from './useFirstPlace';
import { type HighlightRequests, useHighlightTouches } from './useHighlightTouches';
import { useKeptPlace } from './useKeptPlace';
import { usePageScroll } from './usePageScroll';
import { useSelectedHighlight } from './useSelectedHighlight';
import { useSideNotes } from './useSideNotes';

/**
 * The inherited props aren't named in the component. They are gathered in `requests` and handed to
 * `useFirstPlace` and `useHighlightTouches`.
 */
export interface LectureContentProps extends FirstPlace, HighlightRequests {
  boxes: readonly ContentBox[];
  /** HTML, without paragraphs and headings. */
  cardTitle?: string | null;
  /** "practice" for a page of exercises. */
  cardType?: string | null;
  /**
   * Used only in the header of a practice page, which is left out at 0.
   */
  numberOfQuestions?: number;
  primaryColor?: string;
  secondaryColor?: string;
  /** The size of the reader's letters; 1 is normal. */
  fontScale?: number;
  /**
   * The width of the text column. It may still shrink in a narrower window.
   */
  maxWidthContainer?: number;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** The chapter's outline lies over the left edge. */
  showNavigationBar?: boolean;
  /**
   * Has an effect in wide windows only. False hides the notes there, but without an outline their
   * column keeps its room, so the text doesn't move.
   */
  showSideNotes?: boolean;
  /** Shows the solutions of all exercises. */
  showSolutions?: boolean;
  onHighlightDeleteRequested?(highlight: ChapterHighlight): void;
  onScroll?: ScrollViewProps['onScroll'];
}

/** One page of a chapter, in the order of its boxes. Wide windows show the notes beside it. */
export function LectureContent({
  boxes,
  cardTitle,
  cardType,
  numberOfQuestions = 0,
  primaryColor = colors.NEUTRAL_XXDARK,
  secondaryColor = primaryColor,
  fontScale = 1,
  maxWidthContainer = layoutConstants.CHAPTER_CONTENT_WIDTH,
  contentContainerStyle,
  showNavigationBar = false,
  showSideNotes = true,
  showSolutions = false,
  onHighlightDeleteRequested,
  onScroll,
  ...requests
}: LectureContentProps) {
  const user = useAppSelector((state) => state.user);
  const role = user.getActiveRole();
  // Memoized by role, so that the two restriction functions stay the same between renders. New
  // ones would filter the boxes again and change a prop of each `BoxRenderer`.
  const restricts = useMemo(() => getContentRestrictions(role), [role]);
  // What is drawn and what notes can stand beside. The selection, the first place and the
  // scrolling to a highlight work with the unfiltered `boxes`.
  const shown = useMemo(() => boxes.filter((box) => !restricts.box(box)), [boxes, restricts]);
  // One object for all boxes, renewed only when the scale or a colour changes.
  const look = useMemo(
    () => ({ scale: fontScale, primaryColor, secondaryColor }),
    [fontScale, primaryColor, secondaryColor],
  );

  const { windowWidth } = useContext(OrientationContext);
  const isBigScreen = useIsBigScreen();
  // Stands for the room, while `hasNotes` also asks whether the reader wants to see notes. Keep
  // them apart: the columns and the icons depend on the room alone, so that showing or hiding
  // notes leaves the paragraphs as they are.
  const isWide = isLargeEnoughForSideNotes(windowWidth);
  const hasNotes = isWide && showSideNotes;
  const scroll = usePageScroll();
  // The key joins what changes the layout of the text. As a string it compares by value: at scale
  // 1 and width 600, showing the notes turns "1 600 false" into "1 600 true", while a render
  // without such a change gives an equal key.
  const keptPlace = useKeptPlace(scroll, `${fontScale} ${maxWidthContainer} ${hasNotes}`);
  // The row around text and notes, which `useSideNotes` takes as its frame. It has to be the same
  // view that holds the notes.
  const columns = useRef<ViewInstance>(null);
  // `place` is called on each layout of the text, because a new height, such as after a picture
  // has loaded, moves the paragraphs that the notes belong to.
  const { sideNotes, place } = useSideNotes({ boxes: shown, anchors: scroll.anchors, frame: columns }, isWide);
  const [selectedId, select] = useSelectedHighlight(boxes);
  // Runs from `onLayout` of the scroll view and not during render, since there is nothing to
  // scroll before the view has a size.
  const goToFirstPlace = useFirstPlace({ ...requests, boxes, select, scroll });
  const touches = useHighlightTouches({ ...requests, user, hasNotes, select, scrollTo: scroll.scrollTo });
  // Icons above a paragraph tell what readers wrote. Wide windows never have them, even with hidden notes: else opening
  // the notes would redraw all paragraphs.
  const showIcons = !isWide && !!requests.onCreateHighlightRequested && !!requests.onEditHighlightRequested;
  // The value of the context for everything inside the boxes. A new object would render each
  // consumer again, so it is memoized. `selectedId` is left out on purpose of this value: it goes
  // to the notes by props.
  const page = useMemo(
    () => ({ ...touches, onAnchor: scroll.onAnchor, scrollTo: scroll.scrollTo, showIcons, showSolutions }),
    [touches, scroll, showIcons, showSolutions],
  );

  // A practice page has its title in the wide header above the columns, other pages have it as
  // `CardTitle` inside the text. If a practice page has no questions, neither of them is drawn.
  const isPractice = cardType === 'practice';
  const hasSpecialHeader = !!boxes[0]?.boxHasSpecialHeader();
  // On iOS a page whose last visible box has an exercise gets the height of the keyboard as room
  // below, in place of the usual 24, so that the last answer can be scrolled above the keyboard.
  const endsWithAnswer = Platform.OS === 'ios' && !!shown.at(-1)?.boxHasExerciseCell();
  return (
    <KeyboardRoom scrollView={scroll.scrollView} style={styles.page}>
      <ArrowKeyScrollView
        ref={scroll.scrollView}
        style={styles.page}
        contentContainerStyle={[styles.content, contentContainerStyle, isWide && styles.wideContent]}
        showsVerticalScrollIndicator={false}
        removeClippedSubviews={false}
        keyboardShouldPersistTaps="handled"
        onLayout={goToFirstPlace}
        {...keptPlace.props}
        onScroll={(event) => {
          // This handler stands after the spread `keptPlace.props` and would replace an `onScroll`
          // in them, so the place has to be remembered here. The caller's handler comes second and
          // is optional.
          keptPlace.remember();
          onScroll?.(event);
        }}
      >
        {isPractice && numberOfQuestions > 0 && !!cardTitle && (
          <View style={showNavigationBar && styles.besideOutline}>
            <PracticePageHeader
              title={cardTitle}
              numberOfQuestions={numberOfQuestions}
              isStudent={user.isStudent()}
              isBigScreen={isBigScreen}
            />
          </View>
        )}
        <PageColumns
          ref={columns}
          isWide={isWide}
          hasOutline={showNavigationBar}
          hasBand={!!shown[0]?.boxHasSpecialHeader()}
          notes={
            (showSideNotes || !showNavigationBar) && (
              <PageNotes
                sideNotes={sideNotes}
                selectedId={selectedId}
                select={select}
                visible={showSideNotes}
                primaryColor={primaryColor}
                scrollToHighlight={(id, options) => scroll.scrollToHighlight(boxes, id, options)}
                onEditHighlightRequested={requests.onEditHighlightRequested}
                onHighlightDeleteRequested={onHighlightDeleteRequested}
              />
            )
          }
        >
          <View
            style={[styles.text, { width: maxWidthContainer }, endsWithAnswer && styles.aboveKeyboard]}
            onLayout={place}
          >
            {!isPractice && !!cardTitle && <CardTitle title={cardTitle} color={secondaryColor} />}
            <PageContext value={page}>
              {shown.map((box, index) => (
                <BoxRenderer
                  key={String(index)}
                  box={box}
                  look={look}
                  shouldRestrictCell={restricts.cell}
                  style={!hasSpecialHeader && styles.box}
                />
              ))}
            </PageContext>
          </View>
        </PageColumns>
      </ArrowKeyScrollView>
    </KeyboardRoom>
  );
}
LectureContent.displayName = 'LectureContent';

const { IOS_KEYBOARD_HEIGHT, SIDE_MENU_WIDTH } = layoutConstants;

/**
 * Order matters where these are combined. `wideContent` comes after the caller's
 * `contentContainerStyle`, so in wide windows the bottom padding of 80 or 300 from `LectureCard`
 * becomes 0. `aboveKeyboard` overrides the bottom padding of `text` in the same way.
 */
const styles = styleSheet.create({
  page: { flex: 1 },
  // Cuts off the coloured bands of some boxes, which are wider than the page.
  content: { overflow: 'hidden' },
  wideContent: { paddingBottom: 0 },
  besideOutline: { marginLeft: SIDE_MENU_WIDTH },
  // Notes that are longer than the text must not stretch it. Otherwise a picture that loads late would not change the
  // height of the text, and `onLayout` would not place the notes anew.
  text: { alignSelf: 'flex-start', flexShrink: 1, paddingBottom: 24 },
  aboveKeyboard: { paddingBottom: IOS_KEYBOARD_HEIGHT },
  box: { marginTop: 40 },
});
