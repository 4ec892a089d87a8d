import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import type { ChapterRow } from './ChapterCard';

export interface ChapterHeaderProps {
  chapterTextColor?: string;
  /** Follows the chapter's number, in the same `Text`. */
  chapterStatus?: ReactNode;
  offlineChapterIndicator?: ReactNode;
  headerRightComponent?: ReactNode;
}

export const ChapterHeader = ({
  position,
  chapterTextColor = colors.NEUTRAL_XDARK,
  chapterStatus,
  offlineChapterIndicator,
  headerRightComponent,
}: ChapterHeaderProps & { position: number }) => (
  <View style={styles.header}>
    <Text style={[styles.number, { color: chapterTextColor }]}>
      {`CAP. ${padDigits(position, 2)}`}
      {chapterStatus}
    </Text>
    {offlineChapterIndicator && <View style={styles.indicator}>{offlineChapterIndicator}</View>}
    {headerRightComponent && <View style={styles.headerEnd}>{headerRightComponent}</View>}
  </View>
);

interface ChapterTitleProps {
  chapterData: ChapterRow;
  showThematicUnitAndSubject?: boolean;
  isVertical: boolean;
  onPress?: () => void;
}

export function ChapterTitle({
  chapterData,
  showThematicUnitAndSubject = false,
  isVertical,
  onPress,
}: ChapterTitleProps) {
  const { chapterDescription, isActive, isFinished } = chapterData;
  const { subject, thematicUnit, title } = chapterDescription;
  const numberOfLines = showThematicUnitAndSubject || isFinished ? 1 : 2;
  return (
    <>
      {showThematicUnitAndSubject && (
        <Text style={styles.subject}>
          <Text style={styles.bold}>{subject.name}</Text>
          {!!thematicUnit?.name && <Text style={styles.unit}>{` • ${thematicUnit.name}`}</Text>}
        </Text>
      )}
      <Text
        accessibilityRole={onPress && 'button'}
        numberOfLines={useHasLargeLetters() ? 3 : numberOfLines}
        onPress={onPress}
        style={[
          styles.title,
          (isActive || showThematicUnitAndSubject) && styles.bold,
          !showThematicUnitAndSubject && styles.apart,
          isVertical && styles.aboveRest,
        ]}
      >
        {title}
      </Text>
    </>
  );
}

const styles = styleSheet.create({
  header: { alignItems: 'center', flexDirection: 'row' },
  number: { flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 14 },
  indicator: { marginLeft: 15 },
  headerEnd: { marginLeft: 'auto' },
  subject: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14, marginTop: 12 },
  unit: { fontFamily: 'Lato-Italic' },
  bold: { fontFamily: 'Lato-Bold' },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 18 },
  apart: { marginTop: 9 },
  aboveRest: { marginBottom: 24 },
});
