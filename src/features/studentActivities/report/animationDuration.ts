/** Of a student's report, in ms. */
export const animationDuration = {
  PERFORMANCE_BAR: 1200,
  CARD_SHIMMER: 1000,
  CARD_FADE: 500,
  CONFETTI: 8000,
};
