/*
 * Lays out the list that the tabs of a report share, and the view that stands in for it before
 * there is a report. ReportList knows nothing of students or questions: the caller gives the rows
 * and, through functions, the name and the figure of each. Two things decide the right-hand
 * column: without figureTitle the figures are left out, and a null from getFigure takes away the
 * arrow as well.
 */
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getTabViews } from '@/kit/gates/getTabViews';
import type { ScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import { DividerListView } from '@/kit/lists/DividerListView';
import { DEFAULT_DROP_SHADOW } from '@/ui/answers/shadowStyles';
import type { ReportOfActivity } from '../useActivityReport';

interface ReportListProps<Item> {
  title: string;
  /** Over the figures; absent where nobody is graded. */
  figureTitle?: ReactNode;
  /**
   * Nothing here checks that a row without onPress also gets null from getFigure. The caller has
   * to keep the two in step, or an arrow would promise a screen that doesn't open.
   */
  rows: readonly { item: Item; key: string; onPress?: () => void }[];
  renderName(item: Item): ReactNode;
  /** Returns null for a row that can't be opened: it shows neither a figure nor an arrow. */
  getFigure(item: Item): string | null;
  scrollableViewProps: ScrollableViewProps;
}

/** The two columns of a tab: the students or the questions, and their figures. */
export const ReportList = <Item,>({
  title,
  figureTitle,
  rows,
  renderName,
  getFigure,
  scrollableViewProps,
}: ReportListProps<Item>) => (
  <DividerListView
    data={rows}
    fixedHeight={false}
    headers={
      <CenteredGrid style={[styles.titles, DEFAULT_DROP_SHADOW]}>
        <View style={styles.row}>
          <Text style={[styles.title, styles.name]}>{title}</Text>
          {typeof figureTitle === 'string' ? <Text style={styles.title}>{figureTitle}</Text> : figureTitle}
        </View>
      </CenteredGrid>
    }
    renderItem={(item) => {
      // Compared with null below and not tested for truth, so an empty text would still keep its
      // arrow.
      const figure = getFigure(item);
      // In an activity that isn't graded figureTitle is absent: the figure goes, but the arrow
      // stays, as the row can still be opened.
      return (
        <View style={[styles.row, styles.high]}>
          <View style={styles.named}>{renderName(item)}</View>
          {figure !== null && (
            <View style={styles.figure}>
              {!!figureTitle && <Text style={styles.number}>{figure}</Text>}
              <MaterialIcons color={colors.NEUTRAL_XDARK} name="keyboard-arrow-right" size={24} />
            </View>
          )}
        </View>
      );
    }}
    scrollableViewProps={scrollableViewProps}
    testID="content-animated-scrollview"
  />
);

/** Stands in place of a tab until the first report has come. */
export function AwaitedReport({
  reported: { hasFailed, isRefreshing, refresh },
  scrollableViewProps,
}: {
  reported: ReportOfActivity;
  scrollableViewProps: ScrollableViewProps;
}) {
  const { renderLoading, renderTransientError } = getTabViews(scrollableViewProps);
  // The error needs a failure with no new attempt under way, so a press on retry brings back the
  // loading view even while hasFailed is still set. Before the first reply neither is needed:
  // loading is the default.
  return hasFailed && !isRefreshing ? renderTransientError({ requestRetry: refresh }) : renderLoading();
}

/**
 * The name asks for a width of 180 and grows into what is left. When the figure no longer fits
 * beside it, flexWrap in high moves it to the next line, and justifyContent keeps it at the right.
 */
const styles = styleSheet.create({
  titles: { backgroundColor: colors.NEUTRAL_LIGHTEST },
  row: { alignItems: 'center', flex: 1, flexDirection: 'row', gap: 12, paddingVertical: 12 },
  /** Large letters move the figure below the name. */
  high: { alignContent: 'center', flexWrap: 'wrap', justifyContent: 'flex-end', minHeight: 80 },
  named: { flexBasis: 180, flexGrow: 1 },
  title: { color: colors.NEUTRAL_XDARK, flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 14 },
  name: { flexGrow: 1, flexShrink: 0 },
  figure: { alignItems: 'center', flexDirection: 'row', gap: 4 },
  number: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16 },
});
