import { escapeRegExp } from 'es-toolkit';
import type { BrowserContext } from 'playwright-core';
import { readBooks } from '../school/content/books';
import { createSampleState } from '../school/state/sampleState';
import type { device } from '../src/platform/pretend/pretend';

type Told = (typeof device.told)[number];

/** Calls that tell on purpose who uses the app. */
const naming = ['identify', 'describe', 'addToAll', 'register', 'update', 'addTags'];

/** Of a text longer than this only the beginning is looked for: a call that holds the whole text holds that, too. */
const longText = 20;
/** Shorter texts aren't looked for: they stand everywhere. Longer ones that journeys type stand in no book or menu. */
const shortText = 4;

const { users, invites } = createSampleState(new Date(), readBooks()).state;
const people = users.flatMap(({ full_name, email }) => [full_name, email]);
const codes = invites.map(({ token }) => token);

/** What opens a file of Google Drive, a meeting of a class, and somebody's Drive. */
const keys = [/\b1[\da-f]{32}\b/, /\/ao-vivo\//, /google-\w+-token/];

/** Makes blanks of line breaks, tabs and quotes. JSON within JSON has them escaped twice. */
const inOneLine = (text: string) => text.replace(/\\+[nrt"]|[\s"]/g, ' ');

/** Finds a text as a whole: "beira-rio" doesn't stand in "beira-rio.example". */
function findWhole(text: string) {
  const end = text.length < longText ? '(?!\\.?[\\p{L}\\d])' : '';
  return new RegExp(`(?<![\\p{L}\\d])${escapeRegExp(inOneLine(text))}${end}`, 'u');
}

/**
 * Hears all that the outside services are told on a device, also over reloads. The result lists each call that holds a
 * person's name or e-mail, what was typed, or what opens an account, a file or a meeting.
 */
export async function watchOutside(context: BrowserContext): Promise<() => string[]> {
  const told: string[] = [];
  const tokens = new Set<string>();
  const typed = new Set<string>();
  let last = '';
  await context.exposeBinding('hearTold', (_, call: string) => void told.push(call));
  await context.exposeBinding('hearTyped', (_, text: string) => {
    // What is typed comes letter by letter: only the longest text is kept.
    if (text.startsWith(last)) typed.delete(last);
    typed.add(text);
    last = text;
  });
  context.on('request', (request) => {
    const token = request.headers().authorization ?? new URL(request.url()).searchParams.get('_token');
    if (token) tokens.add(token.replace('Bearer ', ''));
  });
  // For functions with a name the compiler adds calls of `__name`, which the page lacks.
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
          const start = value.slice(0, longText);
          if (start !== last) listeners.hearTyped(start);
          last = start;
        },
        true,
      );
    },
    { naming, longText },
  );
  return () => {
    const texts = Array.from(typed, (text) => text.trim()).filter(
      (text) => text.length >= shortText && Number.isNaN(Number(text)),
    );
    const secrets = [...people, ...codes, ...tokens, ...texts].filter((text) => text !== null).map(findWhole);
    const holdsAny = (text: string) => [...keys, ...secrets].some((secret) => secret.test(text));
    return told.filter((call) => holdsAny(inOneLine(call)));
  };
}
