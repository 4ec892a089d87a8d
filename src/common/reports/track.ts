import { eventServices } from '@/common/constants';
import type { NameConfig } from './analyticsEvents';
import { EventLogger, type EventProperties } from './EventLogger';

/** Tells of an event, each service by its own name. A name alone is for product analytics. */
export function track(names: string | NameConfig, properties?: EventProperties) {
  const { Mixpanel, Intercom }: NameConfig = typeof names === 'string' ? { Mixpanel: names } : names;
  if (Mixpanel) EventLogger.logEvent(Mixpanel, properties, { targets: [eventServices.MIXPANEL] });
  if (Intercom) EventLogger.logEvent(Intercom, properties, { targets: [eventServices.INTERCOM] });
}
