import { now } from '@/common/dateUtils';
import { emojis } from '@/common/emojis';

export function getGreetingsByTime() {
  const hour = now().getHours();
  if (hour < 12) return { greeting: 'Bom dia', emoji: emojis.grinning };
  return hour < 18
    ? { greeting: 'Boa tarde', emoji: emojis.cartwheel }
    : { greeting: 'Boa noite', emoji: emojis.victoryHand };
}
