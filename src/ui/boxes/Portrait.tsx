import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { ImageOrVideo } from '@/kit/media/ImageOrVideo';
import type { CellProps } from '../cells/CellLook';

/** The picture of the person in a `profile_v2` box, cut to a circle. */
export function Portrait({ cell: { uri, source }, look }: CellProps<'ImageCell'>) {
  const styles = sheet.get(look.scale);
  return (
    <View style={styles.portrait}>
      <ImageOrVideo source={{ uri }} style={styles.picture} />
      {!!source && <Text style={styles.credit}>Fonte: {source}</Text>}
    </View>
  );
}

const sheet = ScalableStyleSheet.create({
  portrait: { alignItems: 'center' },
  picture: { borderRadius: 75, height: 150, width: 150 },
  credit: {
    color: colors.NEUTRAL_XDARK,
    fontFamily: 'DroidSerif-BoldItalic',
    fontSize: 13,
    letterSpacing: -0.8,
    lineHeight: 20,
    textAlign: 'center',
  },
});
