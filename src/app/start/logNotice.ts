import { track } from '@/common/reports/track';
import type { Data } from '@/platform/services/productAnalytics';
import type { Notice } from '@/platform/services/push';

/** Reports the usage event that a push notice may bring: its name and its properties, as JSON text. */
export function logNotice(suffix: 'Push Received' | 'Push Opened', { id, data }: Notice) {
  try {
    if (typeof data?.mix_panel !== 'string') return;
    const { eventName, properties }: { eventName?: string; properties?: Data } = JSON.parse(data.mix_panel);
    if (!eventName) return;
    const url = typeof data.url === 'string' ? data.url : undefined;
    track(`${eventName} - ${suffix}`, { notificationID: id, url, ...properties });
  } catch {
    // A notice is shown and opened even if its event can't be read.
  }
}
