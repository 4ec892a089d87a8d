import type { ReactNode } from 'react';
import { Text, type TextProps, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

export const longText = 'Um texto que não cabe inteiro na largura de um telefone comum';

interface PieceProps {
  name: string;
  /** When to use this piece, and not another one that looks alike. */
  use?: string;
  onDark?: boolean;
  isRow?: boolean;
  children: ReactNode;
}

/** One component of the kit under its name, in as many states as it has. */
export const Piece = ({ name, use, onDark = false, isRow = true, children }: PieceProps) => (
  <View style={styles.piece} testID={`piece-${name}`}>
    <Text style={styles.name}>{name}</Text>
    {use && <Text style={styles.use}>{use}</Text>}
    <View style={[styles.examples, isRow && styles.row, onDark && styles.dark]}>{children}</View>
  </View>
);

/** Sample text in the app's own font. */
export const StyledText = ({ style, ...props }: TextProps) => <Text {...props} style={[styles.words, style]} />;

const styles = styleSheet.create({
  piece: { marginBottom: 24 },
  name: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 13, marginBottom: 8 },
  use: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 13, marginBottom: 8 },
  examples: { backgroundColor: colors.NEUTRAL_LIGHTEST, gap: 12, padding: 12 },
  row: { alignItems: 'center', flexDirection: 'row', flexWrap: 'wrap' },
  words: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  dark: { backgroundColor: colors.VANTEL_PURPLE },
});
