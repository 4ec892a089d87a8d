/*
 * Draws the title row of a section that folds. It keeps no state: the caller passes `isCollapsed`
 * and changes it when `onCollapseToggle` is called. A disabled header ignores presses and has no
 * chevron, so it looks like a plain title.
 */
import { Image, type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import chevron from '@/img/navButton.png';
import { NativeTouchable } from '../touch/NativeTouchable';

type CollapsibleHeaderProps = {
  title: string;
  subtitle?: string;
  isCollapsed: boolean;
  isDisabled?: boolean;
  onCollapseToggle: () => void;
  style?: StyleProp<ViewStyle>;
};

/**
 * A minimum, not a fixed height: the row can grow with its text. The outer view adds 2 below it,
 * so a header takes at least 74.
 */
const CONTAINER_HEIGHT = 72;

/**
 * Title, colon and subtitle are nested in one `Text`, so they wrap as one sentence and share the
 * limit of two lines. An empty subtitle leaves out the colon too.
 */
const HeaderRow = ({
  title,
  subtitle,
  isCollapsed,
  isDisabled = false,
  onCollapseToggle,
  style,
}: CollapsibleHeaderProps) => (
  <View style={[styles.outer, style]}>
    <NativeTouchable aria-expanded={!isCollapsed} disabled={isDisabled} onPress={onCollapseToggle}>
      <View style={styles.row}>
        <View style={styles.description}>
          <Text numberOfLines={2} style={styles.title}>
            {title}
            {!!subtitle && <Text style={styles.separator}>: </Text>}
            {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
          </Text>
        </View>
        {!isDisabled && (
          <Image
            accessibilityLabel={`${isCollapsed ? 'Expandir' : 'Colapsar'} o ${title}`}
            source={chevron}
            style={[styles.chevron, isCollapsed && styles.turned]}
          />
        )}
      </View>
    </NativeTouchable>
  </View>
);

/**
 * `Object.assign` puts the height on the component function itself and returns that same function,
 * so other code can read `CollapsibleHeader.CONTAINER_HEIGHT`.
 */
export const CollapsibleHeader = Object.assign(HeaderRow, { CONTAINER_HEIGHT });

/**
 * The chevron lies over the description, which fills the whole width. The right padding of 32
 * keeps the text clear of its 24 points and leaves a gap of 8.
 */
const styles = styleSheet.create({
  outer: { backgroundColor: colors.NEUTRAL_LIGHTEST, paddingBottom: 2 },
  row: {
    alignItems: 'flex-end',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderBottomColor: colors.NEUTRAL_MEDIUM,
    borderBottomWidth: 1,
    flexDirection: 'row',
    justifyContent: 'space-between',
    minHeight: CONTAINER_HEIGHT,
    width: '100%',
  },
  description: {
    borderBottomColor: colors.NEUTRAL_MEDIUM,
    borderBottomWidth: 4,
    paddingBottom: 8,
    paddingRight: 32,
    width: '100%',
  },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18 },
  separator: { color: colors.NEUTRAL_DARK },
  subtitle: { fontFamily: 'Lato-Regular' },
  chevron: { bottom: 14, height: 24, position: 'absolute', right: 0, width: 24 },
  turned: { transform: [{ rotate: '-90deg' }] },
});
