/*
 * Draws the periods as collapsible sections of chapters. Which sections are open is derived from
 * the periods until the first touch, and from then on that set is kept in state. The set also
 * forms the key of the list, so a changed set mounts the list anew. Pressing a chapter runs
 * through one callback, which hands published chapters to the actions and answers the others with
 * a modal.
 */
import { type ReactElement, useCallback, useMemo, useState } from 'react';
import { View } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { ExpandableSectionList } from '@/kit/lists/ExpandableSectionList';
import type { ChapterTabKey } from '@/model/chapters/chapterTabs';
import { getInitiallyExpandedPeriodIndices, type PeriodWithChapterData } from '@/model/syllabi/planningRows';
import type { ChapterRow, PlannedDescription } from '@/ui/chapters/card/ChapterCard';
import { DEPRECATED_CollapsibleHeader } from '@/ui/chapters/DEPRECATED_CollapsibleHeader';
import { UnpublishedChapterModal } from '@/ui/chapters/UnpublishedChapterModal';
import { ChapterIndex } from './ChapterIndex';
import type { SyllabusOfClass } from './SyllabusOfClass';
import type { ChapterActions } from './useChapterActions';

interface SyllabusChapterIndexProps {
  actions: ChapterActions;
  header: ReactElement;
  periods: PeriodWithChapterData<PlannedDescription>[];
  syllabus: SyllabusOfClass;
}

/**
 * Defined outside the component so that the list gets the same function on each render.
 * Description ids serve as the row keys.
 */
const keyOf = ({ chapterDescription }: ChapterRow) => chapterDescription.id;

/** The chapters by period. Until somebody touches them, those with a chapter under way are open, or all if none has. */
export function SyllabusChapterIndex({ actions, header, periods, syllabus }: SyllabusChapterIndexProps) {
  const [isUnpublishedShown, showUnpublished] = useState(false);
  // Undefined means that nobody has touched the list yet. The first touch stores the keys open at
  // that moment. Later touches store the very same array, which React treats as no change.
  const [kept, keep] = useState<string[]>();
  // Section keys are strings, so the indices are converted: [0, 2] becomes ['0', '2'], and the
  // list key below becomes '0,2'.
  const expanded = kept ?? getInitiallyExpandedPeriodIndices(periods).map(String);
  // The key of a section is its position, which has to agree with the indices that choose the open
  // ones. A period without chapters stays visible as a disabled section, and its header cannot be
  // collapsed.
  const sections = useMemo(
    () =>
      periods.map(({ chapterData, name }, index) => ({
        key: String(index),
        name,
        data: chapterData,
        disabled: chapterData.length === 0,
      })),
    [periods],
  );
  // Rows get the same function as long as the actions stay the same. The void drops the result of
  // the dispatch, so both branches return nothing. An unpublished chapter does not navigate: it
  // records the event and shows the modal.
  const open = useCallback(
    (row: ChapterRow, tab?: ChapterTabKey) => {
      if (row.published) return void actions.openPublished(row, tab);
      actions.tellUnpublished(row.chapterDescription);
      showUnpublished(true);
    },
    [actions],
  );
  // The open sections are given as initial keys, so a new set is applied by remounting under a new
  // key, which also resets the scroll position. Touching stores the set currently in use, so the
  // key stays the same and the touch itself remounts nothing. After that, new progress data can no
  // longer remount the list under the reader.
  return (
    <>
      <ExpandableSectionList
        key={expanded.join()}
        initiallyExpandedSectionKeys={expanded}
        onTouchStart={() => keep(expanded)}
        ItemSeparatorComponent={Line}
        keyboardShouldPersistTaps="handled"
        keyExtractor={keyOf}
        ListFooterComponent={<View style={styles.end} />}
        ListHeaderComponent={header}
        renderItem={({ item }) => (
          <View style={!isChromebook() && styles.card}>
            <ChapterIndex actions={actions} chapterData={item} onOpenChapter={open} syllabus={syllabus} />
          </View>
        )}
        renderSectionHeader={({ section: { data, disabled, isCollapsed, name } }) => (
          <DEPRECATED_CollapsibleHeader
            collapseStatus={disabled ? 'uncollapsible' : isCollapsed ? 'collapsed' : 'expanded'}
            style={styles.header}
            subtitle={`${data.length} ${pluralize(data.length, 'capítulo', 'capítulos')}`}
            title={name}
          />
        )}
        sections={sections}
        showsVerticalScrollIndicator={false}
        stickySectionHeadersEnabled={false}
        contentContainerStyle={styles.content}
        style={styles.screen}
      />
      <UnpublishedChapterModal onHide={() => showUnpublished(false)} visible={isUnpublishedShown} />
    </>
  );
}

/**
 * Kept at module level so that the separator remains the same component type between renders.
 * Written inline, it would be remounted each time.
 */
const Line = () => <View style={styles.line} />;

/**
 * The header padding is settled once, when the module loads, whereas the card asks isChromebook on
 * each render.
 */
const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: { alignSelf: 'center', maxWidth: layoutConstants.NEW_NAVIGATION_MAX_WIDTH, width: '100%' },
  card: { paddingHorizontal: 15 },
  header: { paddingRight: isChromebook() ? 2 : 15 },
  line: { backgroundColor: colors.NEUTRAL_LIGHT, height: 1 },
  end: { height: 10 },
});
