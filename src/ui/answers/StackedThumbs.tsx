import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ThumbImage } from '@/kit/media/ThumbImage';
import { DEFAULT_DROP_SHADOW } from './shadowStyles';

/** For the last photo, then for the one before it. Each photo lies partly under the one on its right. */
const places = [
  { size: 26, marginRight: 0 },
  { size: 22, marginRight: -16 },
];
const furtherBack = { size: 17, marginRight: -12 };

export const StackedThumbs = ({ photoURIs }: { photoURIs: readonly string[] }) => (
  <View style={styles.row}>
    {photoURIs.map((uri, index) => {
      const { size, marginRight } = places[photoURIs.length - 1 - index] ?? furtherBack;
      return (
        <View key={`${uri}.${String(index)}`} style={[DEFAULT_DROP_SHADOW, styles.frame, { marginRight }]}>
          <ThumbImage uri={uri} height={size} width={size} />
        </View>
      );
    })}
  </View>
);

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row' },
  frame: { backgroundColor: colors.NEUTRAL_LIGHTEST, borderWidth: 1, padding: 1 },
});
