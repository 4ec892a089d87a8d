/** The kinds of first access. Students who did not state being over 12 pass by a guardian. */
export const ActivationFlow = {
  LOWER_12: 'LOWER_12',
  GREATER_12: 'GREATER_12',
  RETURNING: 'RETURNING',
  LOGGED: 'LOGGED',
} as const;

export type ActivationFlow = (typeof ActivationFlow)[keyof typeof ActivationFlow];
