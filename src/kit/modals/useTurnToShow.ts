import { createContext, useContext, useEffect, useState, useSyncExternalStore } from 'react';
import { createListeners } from '@/platform/listeners';
import { Platform } from '@/platform/Platform';
import { PlaceContext } from '../contexts/PlaceContext';
import { useLatest } from '../useLatest';

/** The system tells the end of a closing, but not each time. */
export const longestClosingMs = 500;

/** What dialogs stand on: the screens together, or another dialog. */
export function createGround() {
  const dialogs: object[] = [];
  const changes = createListeners<[]>();
  return {
    follow: changes.add,
    /** iPhones show one dialog on each ground, and never the second that is asked for meanwhile. */
    shows: (dialog: object) => (Platform.OS === 'ios' ? dialogs[0] === dialog : dialogs.includes(dialog)),
    enter(dialog: object) {
      if (dialogs.includes(dialog)) return;
      dialogs.push(dialog);
      changes.tell();
    },
    leave(dialog: object) {
      const place = dialogs.indexOf(dialog);
      if (place < 0) return;
      dialogs.splice(place, 1);
      changes.tell();
    },
  };
}

export const GroundContext = createContext(createGround());

/** A dialog belongs to its screen: one that is asked for while that is covered waits until it is seen again. */
export function useTurnToShow(isWanted = false) {
  const ground = useContext(GroundContext);
  const { isOnTop, onChange } = useContext(PlaceContext);
  const [dialog] = useState(() => ({}));
  const isItsTurn = useSyncExternalStore(ground.follow, () => ground.shows(dialog));
  const wanted = useLatest(isWanted);
  /** The system has closed it. It may be wanted again by then. */
  const leave = () => {
    if (!wanted.current) ground.leave(dialog);
  };

  useEffect(() => {
    if (isWanted) {
      const enter = () => isOnTop() && ground.enter(dialog);
      enter();
      return onChange(enter);
    }
    if (Platform.OS !== 'ios' || !ground.shows(dialog)) return ground.leave(dialog);
    const closing = setTimeout(() => ground.leave(dialog), longestClosingMs);
    return () => clearTimeout(closing);
  }, [isWanted, ground, dialog, isOnTop, onChange]);
  useEffect(
    () => () => {
      // One that is taken away with its owner closes as slowly.
      if (Platform.OS === 'ios' && ground.shows(dialog)) setTimeout(() => ground.leave(dialog), longestClosingMs);
      else ground.leave(dialog);
    },
    [ground, dialog],
  );

  return { isShown: isWanted && isItsTurn, leave };
}
