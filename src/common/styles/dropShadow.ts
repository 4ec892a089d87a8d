import { colors } from './colors';

interface Shadow {
  /** How far Android lifts it. */
  elevation?: number;
  /** Below it; negative for one above it. */
  height?: number;
  opacity?: number;
  radius?: number;
}

/** What a style sheet takes to lift a view off its ground, as each system draws it. */
export const dropShadow = ({ elevation = 1, height = 1, opacity = 0.2, radius = 1 }: Shadow = {}) => ({
  android: { elevation },
  ios: {
    shadowColor: colors.NEUTRAL_DARKEST,
    shadowOffset: { width: 0, height },
    shadowOpacity: opacity,
    shadowRadius: radius,
  },
});
