import { Image, StyleSheet, Text, View } from 'react-native';
import { padDigits, pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { BackButton } from '@/kit/buttons/iconButtons';

interface SideBarHeaderProps {
  backgroundImage?: string | null;
  /** The chapter's place in the syllabus; 0 when it has none. */
  chapterNumber?: number | null;
  chapterTitle: string;
  syllabusName?: string;
  totalPages: number;
  onClose: () => void;
}

/** Over the outline beside the pages: which chapter it is, and the way back. */
export const SideBarHeader = ({ backgroundImage, chapterNumber, ...chapter }: SideBarHeaderProps) => (
  <View style={styles.block}>
    {!!backgroundImage && (
      <Image resizeMode="cover" source={{ uri: backgroundImage }} style={[StyleSheet.absoluteFill, styles.image]} />
    )}
    <BackButton color={colors.NEUTRAL_LIGHTEST} onPress={chapter.onClose} size={24} />
    <View style={styles.row}>
      <View style={styles.line} />
      <Text style={[styles.text, styles.bold]}>{chapter.syllabusName}</Text>
    </View>
    <Text style={styles.text}>
      {chapterNumber
        ? `Cap. ${padDigits(chapterNumber, 2)} • ${chapter.totalPages} ${pluralize(chapter.totalPages, 'página')}`
        : ''}
    </Text>
    <Text numberOfLines={3} style={[styles.text, styles.bold, styles.title]}>
      {chapter.chapterTitle}
    </Text>
  </View>
);
SideBarHeader.displayName = 'SideBarHeader';

const styles = styleSheet.create({
  block: { alignItems: 'flex-start', backgroundColor: colors.NEUTRAL_DARKEST, gap: 8, padding: 16, width: '100%' },
  image: { opacity: 0.25 },
  row: { alignItems: 'center', flexDirection: 'row', gap: 8 },
  line: { backgroundColor: colors.NEUTRAL_LIGHTEST, height: 16, width: 2 },
  text: { color: colors.NEUTRAL_LIGHTEST, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 14 },
  bold: { fontFamily: 'Lato-Bold' },
  title: { fontSize: 18 },
});
