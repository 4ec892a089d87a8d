import { Mixpanel } from 'mixpanel-react-native';
import { createOutsideService } from './outsideService';

export type Data = Record<string, string | number | boolean | null | string[]>;

const service = createOutsideService<Mixpanel>();

export function start(token: string): void {
  service.start(token, async () => {
    const client = new Mixpanel(token, false);
    await client.init();
    return client;
  });
}

export function identify(id: string): void {
  void service.call((client) => client.identify(id));
}

export function describe(person: Data): void {
  void service.call((client) => client.getPeople().set(person));
}

/** Adds the data to every later event. */
export function addToAll(data: Data): void {
  void service.call((client) => client.registerSuperProperties(data));
}

/** The next `track` of the event tells how long it took. */
export function time(event: string): void {
  void service.call((client) => client.timeEvent(event));
}

export function track(event: string, data: Data): void {
  void service.call((client) => client.track(event, data));
}

export function forget(): void {
  void service.call((client) => client.reset());
}
