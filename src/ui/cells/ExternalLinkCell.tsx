import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { HtmlRenderer } from '@/kit/html/HtmlRenderer';
import { openLink } from '@/kit/openLink';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { fixExternalLinkHtmlStructure } from '@/model/chapters/cells';
import type { CellProps } from './CellLook';
import { getSideMargin } from './sideMargin';

export const ExternalLinkCell = ({ cell, look }: CellProps<'ExternalLinkCell'>) => (
  <View style={[styles.frame, getSideMargin(look)]}>
    <NativeTouchable accessibilityRole="link" onPress={() => openLink(cell.url)}>
      <View style={styles.row}>
        <MaterialCommunityIcons name="link" size={30} color={colors.DARK_BLUE} style={styles.icon} />
        <View style={styles.text}>
          <HtmlRenderer
            html={fixExternalLinkHtmlStructure(cell.title, cell.description)}
            htmlStyles={textStyles}
            useNativeRenderer={false}
          />
        </View>
      </View>
    </NativeTouchable>
  </View>
);

const textStyles = { p: { color: colors.DARK_BLUE, fontFamily: 'Lato', fontSize: 16 } };

const styles = styleSheet.create({
  frame: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderColor: colors.DARK_BLUE,
    borderRadius: 5,
    borderWidth: 1,
    overflow: 'hidden',
  },
  row: { alignItems: 'center', flexDirection: 'row', gap: 12, padding: 12 },
  icon: { transform: [{ rotate: '-45deg' }] },
  text: { flex: 1 },
});
