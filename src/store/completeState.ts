/** A slice that is saved in part comes back without its other fields. */
export function completeState<State extends object>(state: Partial<State> | undefined, initial: State): State {
  const isComplete = (value: Partial<State>): value is State => Object.keys(initial).every((key) => key in value);
  return state && isComplete(state) ? state : { ...initial, ...state };
}
