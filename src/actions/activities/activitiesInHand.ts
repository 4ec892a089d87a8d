import type { Stop } from '@/platform/listeners';

const inHand = new Set<{ id: string }>();

/** Marks an activity while its teacher is putting it together: meanwhile the app sends nothing of it by itself. */
export function takeInHand(id: string): Stop {
  const held = { id };
  inHand.add(held);
  return () => void inHand.delete(held);
}

export const isInHand = (id: string) => [...inHand].some((held) => held.id === id);
