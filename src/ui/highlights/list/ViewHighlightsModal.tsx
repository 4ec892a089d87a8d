import { useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useSafeWidth } from '@/kit/layout/useSafeMargins';
import { BottomModal } from '@/kit/modals/BottomModal';
import { ViewPager, wholePage } from '@/kit/pager/ViewPager';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { useHighlightReader } from '../useHighlightReader';
import { useSwallowedKeys } from '../useSwallowedKeys';
import { CreateHighlightEmptyView, MyHighlight, OtherPersonHighlight } from './highlightPages';

interface HighlightListProps {
  /** Of one paragraph, in the order in which they are shown. */
  highlights: readonly ChapterHighlight[];
  /** The list begins with the offer to make a highlight. */
  showCreateEmptyView: boolean;
  primaryColor: string;
  onRequestCreate: () => void;
  onRequestEdit: (highlight: ChapterHighlight) => void;
}

interface ViewHighlightsModalProps extends HighlightListProps {
  visible: boolean;
  onHide: () => void;
  onDismiss: () => void;
}

/** What several people wrote on one paragraph. */
export function ViewHighlightsModal({ visible, onHide, onDismiss, ...list }: ViewHighlightsModalProps) {
  useSwallowedKeys(visible);
  return (
    <BottomModal onDismissRequest={onDismiss} onHide={onHide} visible={visible}>
      <HighlightList {...list} />
    </BottomModal>
  );
}
ViewHighlightsModal.displayName = 'ViewHighlightsModal';

function HighlightList({ highlights, showCreateEmptyView, primaryColor, ...on }: HighlightListProps) {
  const width = useSafeWidth();
  const { isHighlightMine, getAuthor } = useHighlightReader();
  const [activePage, setActivePage] = useState(0);
  const pages = highlights.map((highlight) => (
    <View key={highlight.id} style={[wholePage, { width }]}>
      {isHighlightMine(highlight) ? (
        <MyHighlight highlight={highlight} color={primaryColor} onEdit={() => on.onRequestEdit(highlight)} />
      ) : (
        <OtherPersonHighlight highlight={highlight} color={primaryColor} author={getAuthor(highlight)} />
      )}
    </View>
  ));
  if (showCreateEmptyView) {
    pages.unshift(
      <View key="emptyView" style={[wholePage, { width }]}>
        <CreateHighlightEmptyView onCreate={on.onRequestCreate} />
      </View>,
    );
  }
  // A highlight may be deleted while this list is open: then `activePage` may be too high.
  const shownPage = Math.min(activePage, pages.length - 1);
  return (
    <View>
      <ViewPager
        initialPage={shownPage}
        onPageSelected={({ nativeEvent }) => setActivePage(nativeEvent.position)}
        windowWidth={width}
      >
        {pages}
      </ViewPager>
      <View
        accessible
        accessibilityLabel={`Destaque ${shownPage + 1} de ${pages.length}`}
        style={styles.dots}
        testID="highlight-dots"
      >
        {pages.map(({ key }, index) => (
          <View
            key={key}
            style={[styles.dot, index === shownPage && [styles.activeDot, { backgroundColor: primaryColor }]]}
          />
        ))}
      </View>
    </View>
  );
}

const styles = styleSheet.create({
  dots: {
    borderTopColor: colors.NEUTRAL_LIGHT,
    borderTopWidth: 2,
    flexDirection: 'row',
    gap: 8,
    justifyContent: 'center',
    paddingVertical: 20,
  },
  dot: { backgroundColor: colors.NEUTRAL_MEDIUM, borderRadius: 2.5, height: 5, width: 5 },
  activeDot: { width: 16 },
});
