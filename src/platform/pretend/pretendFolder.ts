import * as fs from 'node:fs';
import { tmpdir } from 'node:os';

const prefix = 'tavrin-device-';

/** Holds the files of this test file's device alone: an earlier test file of the process may still be writing. */
export const deviceFolder = fs.mkdtempSync(`${tmpdir()}/${prefix}${process.pid}-`);

/** Runs `act`, and throws Node's own errors anew: in Jest they are no instances of `Error`. */
export function plain<T>(act: () => T): T {
  try {
    return act();
  } catch (error) {
    throw error instanceof Error ? error : new Error(String(error).replace(/^\w*Error: /, ''));
  }
}

function isRunning(pid: number): boolean {
  try {
    return process.kill(pid, 0);
  } catch {
    return false;
  }
}

// Each test file clears away what ended processes have left.
for (const name of fs.readdirSync(tmpdir())) {
  if (!name.startsWith(prefix) || isRunning(Number.parseInt(name.slice(prefix.length), 10))) continue;
  try {
    fs.rmSync(`${tmpdir()}/${name}`, { recursive: true, force: true });
  } catch {
    // The folder belongs to another user of this machine.
  }
}
