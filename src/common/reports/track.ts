import { EventLogger, type EventProperties, eventServices } from './EventLogger';

/** The names of one event on the two services. A service without a name is told nothing. */
export type NameConfig = { Mixpanel?: string; Intercom?: string };

/** Sends an event to each service under the name that it has there. A plain text is its name in product analytics. */
export function track(names: string | NameConfig, properties?: EventProperties) {
  const { Mixpanel, Intercom }: NameConfig = typeof names === 'string' ? { Mixpanel: names } : names;
  if (Mixpanel) EventLogger.logEvent(Mixpanel, properties, { targets: [eventServices.MIXPANEL] });
  if (Intercom) EventLogger.logEvent(Intercom, properties, { targets: [eventServices.INTERCOM] });
}
