/** Adds the missing fields to a slice: if only some of its fields are saved, only these come back at the start. */
export function completeState<State extends object>(state: Partial<State> | undefined, initial: State): State {
  const isComplete = (value: Partial<State>): value is State => Object.keys(initial).every((key) => key in value);
  return state && isComplete(state) ? state : { ...initial, ...state };
}
