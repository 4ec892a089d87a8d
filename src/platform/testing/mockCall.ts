import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';

setFlagsFromString('--expose-gc');
const tidyUp: () => void = runInNewContext('gc');

/** Acts like a native call on Android: it reads `objects` later, and fails if the script no longer refers to them. */
export function mockCall<Result>(result: Result, ...objects: object[]): Promise<Result> {
  const weak = objects.map((object) => new WeakRef(object));
  return new Promise(setImmediate).then(() => {
    tidyUp();
    if (weak.some((one) => !one.deref())) throw new Error('Cannot use shared object that was already released');
    return result;
  });
}
