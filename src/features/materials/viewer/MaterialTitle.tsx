import { Text } from 'react-native';
import { padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

/** In the header of a viewer. An announcement has no chapter, and one that left the plan has the number 0. */
export const MaterialTitle = ({ chapterNumber }: { chapterNumber?: number }) => (
  <Text numberOfLines={1} style={styles.title}>
    {!!chapterNumber && `Cap. ${padDigits(chapterNumber, 2)} - `}
    <Text style={styles.kind}>{chapterNumber === undefined ? 'Recado' : 'Material'}</Text>
  </Text>
);

const styles = styleSheet.create({
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 17 },
  kind: { fontFamily: 'Lato-Bold' },
});
