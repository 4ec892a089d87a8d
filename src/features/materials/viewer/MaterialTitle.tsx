import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

/** In the header of a viewer. An announcement has no chapter. */
export const MaterialTitle = ({ chapterNumber }: { chapterNumber?: string }) => (
  <Text numberOfLines={1} style={styles.title}>
    {chapterNumber && `Cap. ${chapterNumber} - `}
    <Text style={styles.kind}>{chapterNumber ? 'Material' : 'Recado'}</Text>
  </Text>
);

const styles = styleSheet.create({
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 17 },
  kind: { fontFamily: 'Lato-Bold' },
});
