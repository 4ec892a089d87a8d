import type { Stop } from '@/platform/listeners';

const inHand = new Set<{ id: string }>();

/**
 * For an activity that its teacher is putting together. What the device keeps of it meanwhile goes nowhere by itself, and
 * the next press knows what the one before has sent to the classes.
 */
export function takeInHand(id: string): Stop {
  const held = { id };
  inHand.add(held);
  return () => void inHand.delete(held);
}

export const isInHand = (id: string) => [...inHand].some((held) => held.id === id);
