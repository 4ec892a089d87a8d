import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { getCardDate } from '@/common/dateUtils';
import { padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

interface SharingCardHeaderProps {
  date: Date;
  /** With 0 or without it no chapter is shown. */
  chapterNumber?: number;
  /** Without it the chapter is named, but can't be opened. */
  onChapterPress?(): void;
  disabled?: boolean;
}

/** The line above a material for students: its chapter and its date. */
export const SharingCardHeader = ({ date, chapterNumber, onChapterPress, disabled }: SharingCardHeaderProps) => (
  <View style={styles.row}>
    {!!chapterNumber && (
      <NativeTouchable disabled={disabled || !onChapterPress} onPress={onChapterPress}>
        <View style={styles.chapter}>
          <MaterialCommunityIcons color={colors.NEUTRAL_XDARK} name="book-open-variant" size={16} />
          <Text style={styles.text}>{`Capítulo ${padDigits(chapterNumber, 2)}`}</Text>
        </View>
      </NativeTouchable>
    )}
    <View style={styles.date}>
      <MaterialIcons color={colors.NEUTRAL_XDARK} name="event" size={16} />
      <Text style={styles.text}>{getCardDate(date)}</Text>
    </View>
  </View>
);

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', flexWrap: 'wrap', gap: 12, marginBottom: 12 },
  chapter: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_XLIGHT,
    borderRadius: 16,
    flexDirection: 'row',
    gap: 8,
    minHeight: 32,
    paddingHorizontal: 12,
  },
  date: { alignItems: 'center', flexDirection: 'row', flexShrink: 1, gap: 8 },
  text: { color: colors.NEUTRAL_XDARK, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 14 },
});
