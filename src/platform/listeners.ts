export type Stop = () => void;

/** A fault in `run` counts as an unhandled rejection: it is reported, and the caller goes on. */
export function guarded<Args extends unknown[], Result>(run: (...args: Args) => Result) {
  return (...args: Args): Result | undefined => {
    try {
      return run(...args);
    } catch (error) {
      void Promise.reject(error);
      return undefined;
    }
  };
}

export function createListeners<Args extends unknown[], Result = void>() {
  const entries = new Set<(...args: Args) => Result | undefined>();
  return {
    add(run: (...args: Args) => Result): Stop {
      const entry = guarded(run);
      entries.add(entry);
      return () => {
        entries.delete(entry);
      };
    },
    /** In the order of registration. A listener that is removed meanwhile hears nothing more. */
    tell(...args: Args) {
      for (const entry of [...entries]) if (entries.has(entry)) entry(...args);
    },
    /** The newest listener is called first. Once a listener gives `true`, no other is called. */
    offer: (...args: Args): boolean =>
      [...entries].reverse().some((entry) => entries.has(entry) && entry(...args) === true),
  };
}
