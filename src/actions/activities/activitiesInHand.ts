import type { Stop } from '@/platform/listeners';

const inHand = new Set<{ id: string }>();

/**
 * For an activity that its teacher is putting together. What the device keeps of it meanwhile goes nowhere by itself, and
 * what its classes have got of it keeps its ids: the next press must give no class a second one.
 */
export function takeInHand(id: string): Stop {
  const held = { id };
  inHand.add(held);
  return () => void inHand.delete(held);
}

export const isInHand = (id: string) => [...inHand].some((held) => held.id === id);
