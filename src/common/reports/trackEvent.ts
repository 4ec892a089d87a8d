import { safelyCallFunction } from '@/common/utils';
import { EventLogger, type EventProperties, eventServices } from './EventLogger';
import type { NameConfig } from './track';

type PropertySet = { mixpanelEventProperties?: EventProperties; intercomEventProperties?: EventProperties };
type TrackedEvent = { nameConfig: NameConfig; getProps?: () => PropertySet };

const toMixpanel = { targets: [eventServices.MIXPANEL] };
const toIntercom = { targets: [eventServices.INTERCOM] };

function send(how: typeof EventLogger.logEvent, { Mixpanel, Intercom }: NameConfig, properties: PropertySet = {}) {
  if (Mixpanel) how(Mixpanel, properties.mixpanelEventProperties, toMixpanel);
  if (Intercom) how(Intercom, properties.intercomEventProperties, toIntercom);
}

/** For events whose properties differ between Mixpanel and Intercom; `track` sends all others. */
export const trackEvent = ({ nameConfig, getProps }: TrackedEvent) =>
  safelyCallFunction(() => send(EventLogger.logEvent, nameConfig, getProps?.()));

/** Times the event until `finishTracking`. Intercom times nothing, and gets the event at once. */
export const startTracking = ({ nameConfig, getProps }: TrackedEvent) =>
  safelyCallFunction(() => send(EventLogger.startLoggingEvent, nameConfig, getProps?.()));

export const finishTracking = ({ nameConfig: { Mixpanel } }: Pick<TrackedEvent, 'nameConfig'>) => {
  if (Mixpanel) EventLogger.finishLoggingEvent(Mixpanel);
};
