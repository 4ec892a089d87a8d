import { type StyleProp, Text, type TextStyle } from 'react-native';
import { padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

interface ChapterLectureHeaderNavigationInfoProps {
  /** The chapter's place in the syllabus; 0 when it has none. */
  chapterNumber?: number | null;
  /** What is counted. */
  noun?: 'Página' | 'Questão';
  /** From 1. */
  pageNumber: number;
  totalPages: number;
  style?: StyleProp<TextStyle>;
}

/** "Cap. 05 - Página 03 de 12". */
export const ChapterLectureHeaderNavigationInfo = ({
  chapterNumber,
  noun = 'Página',
  pageNumber,
  totalPages,
  style,
}: ChapterLectureHeaderNavigationInfoProps) => (
  <Text maxFontSizeMultiplier={1.3} style={[styles.line, style]}>
    {chapterNumber ? `Cap. ${padDigits(chapterNumber, 2)} - ` : ''}
    <Text style={styles.page}>{`${noun} ${padDigits(pageNumber, 2)} `}</Text>
    {`de ${padDigits(totalPages, 2)}`}
  </Text>
);

const styles = styleSheet.create({
  line: { color: colors.NEUTRAL_XDARK, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 14, textAlign: 'center' },
  page: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
});
