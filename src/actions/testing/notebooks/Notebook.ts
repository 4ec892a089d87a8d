import type { Trace } from '@/model/writes/trace';
import type { Line, openLine } from '../openLine';
import type { TestDevice } from '../TestDevice';
import { type Content, join, nameOf, readFileId } from './content';
import type { Question } from './questions';

type HeldAnswer = Omit<ReturnType<typeof openLine>['school']['state']['answers'][number], 'activity_id'>;

/** Something in which people answer, such as an exam. The tests use it as the app's screens do. */
export interface Notebook {
  id: string;
  name: string;
  open(device: TestDevice): Promise<unknown>;
  write(device: TestDevice, question: Question, content: Content): unknown;
  /** Takes a photo that needs ten seconds to be made smaller, and then tells whether the answer has it. */
  takePhoto?(device: TestDevice, question: Question, uri: string): Promise<boolean>;
  /** The text that its writer sees on this device. */
  read(device: TestDevice, question: Question): string | null | undefined;
  /** Sends what waits; does not wait for the outcome. */
  sync(device: TestDevice): unknown;
  /** Asks the school what it has. */
  refresh(device: TestDevice): Promise<unknown>;
  isWaiting(device: TestDevice): boolean;
  /** Whether the school has accepted all that this device wrote. Older requests may yet arrive, and undo it. */
  isAccepted(device: TestDevice): boolean;
  /** What the app has called delivered, while the school held something else. */
  wrongClaims?: string[];
  /** The answers that the school holds. */
  getHeld(): HeldAnswer[];
}

export const isAccepted = ({ trace }: { trace?: Trace }) => trace?.sent === 'accepted';

export const isSending = ({ store }: TestDevice) =>
  Object.values(store.getState().writes).some(({ underWay }) => underWay !== undefined);

/** Syncs until nothing waits any more. */
export async function sendAll(line: Line, notebook: Notebook, device: TestDevice) {
  notebook.sync(device);
  await line.settle();
  for (let round = 0; round < 9 && notebook.isWaiting(device); round += 1) {
    await line.wait(125_000);
    notebook.sync(device);
    await line.settle();
  }
}

/** The name that a photo had on its device. In tests the school receives this name in place of the picture. */
export function readPhoto({ state }: Line['school'], uri: string): string {
  const file = state.files[nameOf(uri)];
  return file ? Buffer.from(file.data, 'base64').toString() : nameOf(uri);
}

/** The answer that the school holds to a question, as one text. Photos have the names that they had on the device. */
export function tellHeld({ school }: Line, notebook: Notebook, { questionId }: Question, memberId?: string) {
  const isAsked = (one: HeldAnswer) => one.question_id === questionId && one.member_id === (memberId ?? one.member_id);
  const held = notebook.getHeld().find(isAsked);
  if (!held) return '';
  return join(
    held.choice_id,
    held.text_answer,
    ...held.photo_uris.map((uri) => readPhoto(school, uri)),
    ...held.attachments.map(readFileId),
    held.is_final && 'final',
  );
}
