import { Text } from 'react-native';
import { padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

/** The title of a viewer. An announcement has no `chapterNumber`; a chapter that left the plan has 0. */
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
