import { Text, View } from 'react-native';
import { padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { CoverHeaderProps } from './CoverHeaderProps';

/** "Cap. 03"; nothing for a chapter outside the plan. */
export const getNumberText = (chapterNumber = 0) => (chapterNumber > 0 ? `Cap. ${padDigits(chapterNumber, 2)}` : '');

type ChapterInfoLineProps = Pick<CoverHeaderProps, 'chapter' | 'chapterNumber' | 'syllabusTitle' | 'onClose'> & {
  /** On a wide window the subject is a link that closes the chapter. */
  isBig?: boolean;
};

/** The subject, and the chapter's place in the year. */
export function ChapterInfoLine({ chapter, chapterNumber, syllabusTitle, onClose, isBig }: ChapterInfoLineProps) {
  const subject = syllabusTitle || chapter.subject?.name;
  const number = getNumberText(chapterNumber);
  return (
    <View pointerEvents={isBig ? 'box-none' : 'none'} style={[styles.line, isBig && styles.bigLine]}>
      {!!subject && (
        <Text
          {...(isBig && { accessibilityRole: 'link', onPress: onClose })}
          numberOfLines={1}
          style={[styles.text, styles.subject, !isBig && styles.smallSubject]}
        >
          {subject}
        </Text>
      )}
      {!!chapter.subject && !!number && <Text style={[styles.text, styles.bullet]}>•</Text>}
      {!!number && <Text style={styles.text}>{number}</Text>}
    </View>
  );
}

const styles = styleSheet.create({
  line: {
    alignItems: 'center',
    alignSelf: 'stretch',
    flexDirection: 'row',
    justifyContent: 'center',
    marginHorizontal: 32,
  },
  bigLine: { alignSelf: 'auto', flexShrink: 1, marginHorizontal: 0 },
  text: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 14, lineHeight: 17 },
  subject: { flexShrink: 1, paddingVertical: 14 },
  smallSubject: { maxWidth: '60%' },
  bullet: { marginHorizontal: 16 },
});
