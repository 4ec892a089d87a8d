import type { BrowserContext } from 'playwright-core';
import { readPeople } from '../school/state/people';
import type { device } from '../src/platform/pretend/pretend';

type Told = (typeof device.told)[number];

/** They tell who uses the app, on purpose. */
const naming = ['identify', 'describe', 'addToAll', 'register', 'update', 'addTags'];

/** Shorter ones also stand in books and menus. */
const longText = 20;

const { users } = readPeople(new Date());
const people = users
  .flatMap(({ full_name, email }) => [full_name, email])
  .filter((text): text is string => Boolean(text));

/**
 * Hears all that the outside services are told on a device, also over reloads. Gives each call that holds a person's name or
 * e-mail, a token, or a longer text that was typed.
 */
export async function watchOutside(context: BrowserContext): Promise<() => string[]> {
  const told: string[] = [];
  const secrets = new Set(people);
  await context.exposeBinding('hearTold', (_, call: string) => void told.push(call));
  await context.exposeBinding('hearTyped', (_, text: string) => void secrets.add(text));
  context.on('request', (request) => {
    const token = request.headers().authorization ?? new URL(request.url()).searchParams.get('_token');
    if (token) secrets.add(token.replace('Bearer ', ''));
  });
  // The compiler calls it for functions with a name, and the page lacks it.
  await context.addInitScript('globalThis.__name = (run) => run');
  await context.addInitScript(
    ({ naming, longText }) => {
      const listeners = window as unknown as Record<'hearTold' | 'hearTyped', (text: string) => void>;
      let known: typeof device | undefined;
      let last = '';
      Object.defineProperty(window, 'device', {
        get: () => known,
        set(found: typeof device) {
          known = found;
          const { told } = found;
          told.push = (...calls: Told[]) => {
            for (const call of calls) {
              if (!naming.includes(call.call))
                listeners.hearTold(
                  JSON.stringify(call, (_, value: unknown) =>
                    value instanceof Error ? { name: value.name, message: value.message } : value,
                  ),
                );
            }
            return Array.prototype.push.apply(told, calls);
          };
        },
      });
      document.addEventListener(
        'input',
        ({ target }) => {
          const { value = '' } = target as HTMLInputElement;
          // Its beginning is enough: whoever tells the whole tells that too.
          const start = value.slice(0, longText);
          if (start.length === longText && start !== last) listeners.hearTyped(start);
          last = start;
        },
        true,
      );
    },
    { naming, longText },
  );
  return () => told.filter((call) => [...secrets].some((secret) => call.includes(secret)));
}
