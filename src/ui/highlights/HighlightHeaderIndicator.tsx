import { partition } from 'es-toolkit';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { getActionText } from '@/model/highlights/describeHighlight';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { ActionAuthorAndTimestampIndicator } from './ActionAuthorAndTimestampIndicator';
import { HighlightIcons } from './HighlightIcons';
import { type HighlightReader, useHighlightReader } from './useHighlightReader';

interface HighlightHeaderIndicatorProps {
  highlights: readonly ChapterHighlight[];
  primaryColor: string;
}

/**
 * Stands above a paragraph if no notes fit beside it: the latest highlight of somebody else, and icons for what the
 * reader wrote. Most paragraphs have no highlights, and need not watch the store.
 */
export const HighlightHeaderIndicator = (props: HighlightHeaderIndicatorProps) =>
  props.highlights.length > 0 ? <ConnectedIndicator {...props} /> : null;

const ConnectedIndicator = (props: HighlightHeaderIndicatorProps) => (
  <HeaderIndicator {...props} {...useHighlightReader()} />
);

export function HeaderIndicator({
  highlights,
  primaryColor,
  getAuthor,
  isHighlightMine,
}: HighlightHeaderIndicatorProps & Pick<HighlightReader, 'getAuthor' | 'isHighlightMine'>) {
  const [own, others] = partition(highlights, isHighlightMine);
  const newest = others.reduce<ChapterHighlight | undefined>(
    (latest, one) => (latest && timeOf(latest) >= timeOf(one) ? latest : one),
    undefined,
  );
  return (
    <View style={styles.row}>
      {newest && (
        <ActionAuthorAndTimestampIndicator
          author={getAuthor(newest)}
          actionText={getActionText(newest)}
          timestamp={newest.updatedAt}
        />
      )}
      <HighlightIcons highlights={own} primaryColor={primaryColor} />
    </View>
  );
}

const timeOf = ({ updatedAt }: ChapterHighlight) => updatedAt?.getTime() ?? 0;

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', gap: 8, justifyContent: 'flex-end', marginBottom: 10 },
});
