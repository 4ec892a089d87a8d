import { TextInput, type TextInputProps, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { noBrowserOutline } from '../noBrowserOutline';

type MultilineTextInputProps = TextInputProps & { height?: number; rendeBorderTop?: boolean };

/** A box for notes and comments. Longer texts scroll inside it. */
export const MultilineTextInput = ({ height = 130, rendeBorderTop = false, ...input }: MultilineTextInputProps) => (
  <View style={styles.row}>
    <View style={[styles.box, rendeBorderTop && styles.borderTop]}>
      <TextInput
        multiline
        placeholder="Deixe seu comentário"
        underlineColorAndroid="white"
        textAlignVertical="top"
        style={[styles.input, { height }]}
        {...input}
      />
    </View>
  </View>
);

const styles = styleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center' },
  box: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    flex: 1,
    maxWidth: layoutConstants.CHAPTER_CONTENT_WIDTH,
    minHeight: 130,
    paddingHorizontal: 10,
  },
  borderTop: { borderTopColor: colors.NEUTRAL_LIGHT, borderTopWidth: 1 },
  input: {
    ...noBrowserOutline,
    color: colors.NEUTRAL_XDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    lineHeight: 22,
    paddingTop: 10,
  },
});
