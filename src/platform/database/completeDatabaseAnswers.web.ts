interface SynchronousCall {
  isSync: boolean;
  /** 1 until the worker has answered. */
  lockBuffer: SharedArrayBuffer;
  /** Four bytes for the length, then the answer as JSON text, then zeros. */
  resultBuffer: SharedArrayBuffer;
}

const longestAnswerMs = 8000;

/**
 * The database package writes one byte of the length alone, so that answers above 255 bytes come cut. Here the length is
 * completed before the package reads it. This can go with https://github.com/expo/expo/issues/45186.
 */
export function completeDatabaseAnswers() {
  const { postMessage } = Worker.prototype;
  Worker.prototype.postMessage = function send(this: Worker, message: SynchronousCall, ...rest: []) {
    postMessage.call(this, message, ...rest);
    if (message.isSync) completeAnswer(message);
  };
}

function completeAnswer({ lockBuffer, resultBuffer }: SynchronousCall) {
  const lock = new Int32Array(lockBuffer);
  const giveUpAt = performance.now() + longestAnswerMs;
  while (Atomics.load(lock, 0) === 1) if (performance.now() > giveUpAt) return;
  const length = new Uint32Array(resultBuffer, 0, 1);
  const bytes = new Uint8Array(resultBuffer, 4);
  // JSON text holds no zeros, so the first one after a possible length is its end.
  while (bytes[length[0] ?? 0]) length[0] = (length[0] ?? 0) + 256;
}
