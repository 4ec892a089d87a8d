import { Image, type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import arrow from '@/img/navButton.png';

const CONTAINER_HEIGHT = 72;

interface PeriodHeaderProps {
  collapseStatus: 'uncollapsible' | 'collapsed' | 'expanded';
  title: string;
  subtitle: string;
  style?: StyleProp<ViewStyle>;
}

/** The title above the chapters of one period. Presses on it are handled by the list around it. */
const PeriodHeader = ({ collapseStatus, title, subtitle, style }: PeriodHeaderProps) => (
  <View style={[styles.around, style]}>
    <View
      style={[styles.block, !isChromebook() && { paddingHorizontal: collapseStatus === 'uncollapsible' ? 15 : 25 }]}
    >
      <View style={styles.underlined}>
        <Text style={styles.text}>
          <Text style={styles.title}>{title}</Text>
          <Text style={styles.dot}>{'  •  '}</Text>
          {subtitle}
        </Text>
      </View>
      {collapseStatus !== 'uncollapsible' && (
        <Image
          source={arrow}
          style={[styles.arrow, collapseStatus === 'collapsed' && styles.sideways]}
          testID="collapsable-header-collapse-toggle"
        />
      )}
    </View>
  </View>
);

export const DEPRECATED_CollapsibleHeader = Object.assign(PeriodHeader, { CONTAINER_HEIGHT });

const styles = styleSheet.create({
  around: { backgroundColor: colors.NEUTRAL_LIGHTEST, paddingBottom: 2 },
  block: {
    borderBottomColor: colors.NEUTRAL_MEDIUM,
    borderBottomWidth: 1,
    flexDirection: 'row',
    justifyContent: 'space-between',
    minHeight: CONTAINER_HEIGHT,
  },
  underlined: {
    alignSelf: 'flex-end',
    borderBottomColor: colors.NEUTRAL_MEDIUM,
    borderBottomWidth: 4,
    flexShrink: 1,
    paddingBottom: 8,
  },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 18 },
  title: { fontFamily: 'Lato-Bold', fontSize: 22 },
  dot: { color: colors.NEUTRAL_DARK },
  arrow: { alignSelf: 'flex-end', height: 24, marginBottom: 14, marginLeft: 8, width: 24 },
  sideways: { transform: [{ rotate: '-90deg' }] },
});
