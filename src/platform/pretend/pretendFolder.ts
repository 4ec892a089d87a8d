import * as fs from 'node:fs';
import { tmpdir } from 'node:os';

const prefix = 'tavrin-device-';

/** Where the device of this test file keeps its files: what an earlier one of the process still writes stays apart. */
export const deviceFolder = fs.mkdtempSync(`${tmpdir()}/${prefix}${process.pid}-`);

/** Node's own errors belong to another realm: in tests they are no `Error`. */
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
    // Somebody else's.
  }
}
