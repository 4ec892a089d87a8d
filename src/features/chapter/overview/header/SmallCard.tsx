import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

interface SmallCardProps {
  title: string;
  color: string;
  iconName: GlyphName<'MaterialCommunityIcons'>;
  /** Whether the list that the card opens was asked for, and is still to come. */
  isAwaited?: boolean;
  onPress(): void;
}

/** Opens the list of the chapter's topics or skills. */
export const SmallCard = ({ title, color, iconName, isAwaited, onPress }: SmallCardProps) => (
  <NativeTouchable onPress={onPress}>
    <View style={styles.card}>
      <MaterialCommunityIcons color={color} name={iconName} size={16} />
      <Text allowFontScaling={false} numberOfLines={2} style={[styles.title, { color }]}>
        {title}
      </Text>
      {isAwaited ? (
        <BaseSpinner color={color} radius={7} thickness={2} />
      ) : (
        <MaterialCommunityIcons color={color} name="arrow-top-right" size={18} />
      )}
    </View>
  </NativeTouchable>
);

const styles = styleSheet.create({
  card: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 4,
    flexDirection: 'row',
    gap: 4,
    height: 62,
    justifyContent: 'center',
    maxWidth: 227,
    paddingHorizontal: 8,
    paddingVertical: 6,
    width: '100%',
  },
  title: { flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 14, textAlign: 'center' },
});
