import { type ComponentProps, type ReactNode, useContext } from 'react';
import { styleSheet } from '@/common/styles/styleSheet';
import { OrientationContext } from '@/kit/contexts/OrientationContext';
import type { ScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import { GridSectionList } from '@/kit/lists/GridSectionList';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import { CardGap } from '../CardGap';
import { CoordinatorStudentSyllabusCard } from './CoordinatorStudentSyllabusCard';

type Card = ComponentProps<typeof CoordinatorStudentSyllabusCard>;

interface SyllabusCardGridProps {
  header: ReactNode;
  syllabi: readonly Card['syllabus'][];
  onSyllabusPress: Card['onPress'];
  onRefresh(): void;
  scrollableViewProps: ScrollableViewProps;
}

/** How many columns the cards have, by the least width of the window in points. */
const grids = [
  { from: 750, numColumns: 4, marginBetweenColumns: 24 },
  { from: 565, numColumns: 3, marginBetweenColumns: 16 },
  { from: 360, numColumns: 2, marginBetweenColumns: 8 },
];
const narrowest = { numColumns: 1, marginBetweenColumns: 0 };

export function SyllabusCardGrid({
  header,
  syllabi,
  onSyllabusPress,
  onRefresh,
  scrollableViewProps,
}: SyllabusCardGridProps) {
  const { windowWidth } = useContext(OrientationContext);
  const room = useHasLargeLetters() ? windowWidth / 2 : windowWidth;
  const { numColumns, marginBetweenColumns } = grids.find(({ from }) => room >= from) ?? narrowest;
  return (
    <GridSectionList
      contentContainerStyle={styles.content}
      ItemSeparatorComponent={<CardGap />}
      marginBetweenColumns={marginBetweenColumns}
      numColumns={numColumns}
      onRefresh={onRefresh}
      renderItem={({ item }) => <CoordinatorStudentSyllabusCard onPress={onSyllabusPress} syllabus={item} />}
      renderSectionHeader={() => header}
      scrollableViewProps={scrollableViewProps}
      sections={[{ title: '', data: syllabi }]}
    />
  );
}

const styles = styleSheet.create({ content: { padding: 16 } });
