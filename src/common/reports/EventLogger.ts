import { isDuringClass } from '@/common/dateUtils';
import { log as logOnMessaging } from '@/platform/services/customerMessaging';
import { type Data, time, track } from '@/platform/services/productAnalytics';
import { captureException } from './captureException';
import { leaveSites } from './leaveSites';
import { warn } from './log';

export const eventServices = { MIXPANEL: 'mixpanel', INTERCOM: 'intercom' } as const;

type EventTarget = (typeof eventServices)[keyof typeof eventServices];
export type EventFacts = Record<string, Data[string] | undefined>;
/** If this is a function, it is called as the event is logged. If it fails, only the event is lost. */
export type EventProperties = EventFacts | (() => EventFacts);

const bothTargets = { targets: Object.values(eventServices) as EventTarget[] };

let isPaused = true;
/** The events that are being timed, keyed by name, with the properties given at their start. */
const timedEvents = new Map<string, Data>();

const leaveSitesIn = <Value>(value: Value) => (typeof value === 'string' ? leaveSites(value) : value);
/** A push notice may tell the app to log an event. The lists in such an event may hold other things than texts. */
const leaveSitesOf = (value: Data[string]) => (Array.isArray(value) ? value.map(leaveSitesIn) : leaveSitesIn(value));

/** Leaves only the sites of addresses: whoever reads an event must not be able to open them. */
function resolve(properties: EventProperties = {}): Data {
  const given = typeof properties === 'function' ? properties() : properties;
  const known = Object.entries(given).filter((entry): entry is [string, Data[string]] => entry[1] !== undefined);
  return Object.fromEntries(known.map(([name, value]) => [name, leaveSitesOf(value)]));
}

const _addShiftProperty = (properties: Data): Data => ({
  ...properties,
  'Durante aula': isDuringClass() ? 'Sim' : 'Não',
});

const logInIntercom = (name: string, properties: Data) =>
  logOnMessaging(
    name,
    Object.fromEntries(
      Object.entries(properties).map(([key, value]) => [key, Array.isArray(value) ? value.join(', ') : value]),
    ),
  );

/** Analytics must never break what they watch. */
const guard =
  <Args extends unknown[]>(eventLoggerMethodName: string, run: (...args: Args) => void) =>
  (...args: Args) => {
    try {
      run(...args);
    } catch (error) {
      captureException(error, { extra: { eventLoggerMethodName }, tags: { location: 'event-logger' } });
    }
  };

const cancelMixpanelEvent = guard('cancelMixpanelEvent', (name: string) => {
  timedEvents.delete(name);
});

const startLoggingEvent = guard(
  'startLoggingEvent',
  (name: string, properties?: EventProperties, options: { targets: EventTarget[]; reset?: boolean } = bothTargets) => {
    const resolved = resolve(properties);
    if (options.reset) cancelMixpanelEvent(name);
    if (options.targets.includes(eventServices.MIXPANEL)) {
      if (timedEvents.has(name)) {
        warn(`An event with name "${name}" is already being timed, ignoring`);
        return;
      }
      timedEvents.set(name, resolved);
      if (!isPaused) time(name);
    }
    if (options.targets.includes(eventServices.INTERCOM)) logInIntercom(name, resolved);
  },
);

const finishLoggingEvent = guard('finishLoggingEvent', (name: string, properties?: EventProperties) => {
  const resolved = resolve(properties);
  const atStart = timedEvents.get(name);
  if (!atStart) {
    warn(`There is no event with name "${name}" being timed, ignoring`);
    return;
  }
  timedEvents.delete(name);
  track(name, _addShiftProperty(Object.keys(resolved).length ? resolved : atStart));
});

const logEvent = guard(
  'logEvent',
  (name: string, properties?: EventProperties, { targets }: { targets: EventTarget[] } = bothTargets) => {
    const resolved = _addShiftProperty(resolve(properties));
    if (targets.includes(eventServices.MIXPANEL)) {
      if (timedEvents.has(name)) finishLoggingEvent(name, resolved);
      else track(name, resolved);
    }
    if (targets.includes(eventServices.INTERCOM)) logInIntercom(name, resolved);
  },
);

const pauseTracking = guard('pauseTracking', () => {
  if (isPaused) return;
  isPaused = true;
  for (const [name, properties] of timedEvents) track(name, _addShiftProperty(properties));
});

const resumeTracking = guard('resumeTracking', () => {
  if (!isPaused) return;
  isPaused = false;
  for (const name of timedEvents.keys()) time(name);
});

/**
 * Sends usage events to product analytics and customer messaging. Only product analytics times events: it gets those
 * that are still running at each `pauseTracking`, and again when they end.
 */
export const EventLogger = {
  _addShiftProperty,
  startLoggingEvent,
  /** Properties that are given here replace all those from the start of the event. */
  finishLoggingEvent,
  cancelMixpanelEvent,
  /** The logger starts paused. */
  pauseTracking,
  resumeTracking,
  /** Sends an event. One that is being timed ends with this. */
  logEvent,
  existsEvent: (name: string) => timedEvents.has(name),
};
