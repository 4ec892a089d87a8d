interface SynchronousCall {
  isSync: boolean;
  /** 1 until the worker has answered. */
  lockBuffer: SharedArrayBuffer;
  /** Four bytes for the length, then the answer as JSON text, then zeros. */
  resultBuffer: SharedArrayBuffer;
}

const longestAnswerMs = 8000;

/**
 * No longer needed, and can be deleted. Before version 58.0.12, `expo-sqlite` wrote only one byte of the length, and
 * answers above 255 bytes came cut. Here the length is completed before the package reads it.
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
  // The length may be too short by a multiple of 256. At the true end of the text is a zero, which JSON never holds.
  while (bytes[length[0] ?? 0]) length[0] = (length[0] ?? 0) + 256;
}
