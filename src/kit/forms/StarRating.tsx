import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { StyledTouchable } from '../touch/StyledTouchable';

const stars = [1, 2, 3, 4, 5];

interface StarRatingProps {
  /** Number of stars; 0 while none is chosen. */
  rating: number;
  onChange: (rating: number) => void;
  color?: string;
  disabled?: boolean;
}

export const StarRating = ({ rating, onChange, color = colors.BLUE_TWO, disabled = false }: StarRatingProps) => (
  <View accessibilityRole="radiogroup" style={styles.row}>
    {stars.map((star) => (
      <StyledTouchable
        key={star}
        accessibilityLabel={`${star} de ${stars.length} estrelas`}
        accessibilityRole="radio"
        aria-checked={star === rating}
        disabled={disabled}
        onPress={() => onChange(star)}
        style={disabled && styles.disabled}
      >
        <MaterialIcons
          name={star <= rating ? 'star' : 'star-border'}
          size={48}
          color={star <= rating ? color : colors.NEUTRAL_DARK}
        />
      </StyledTouchable>
    ))}
  </View>
);

const styles = styleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center' },
  disabled: { opacity: 0.5 },
});
