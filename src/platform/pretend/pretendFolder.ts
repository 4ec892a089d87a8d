import * as fs from 'node:fs';
import { tmpdir } from 'node:os';

const prefix = 'tavrin-device-';

/** Where the device of this test process keeps its files. */
export const deviceFolder = `${tmpdir()}/${prefix}${process.pid}`;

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

// Each test file starts with an empty device, and clears away those of ended processes.
fs.rmSync(deviceFolder, { recursive: true, force: true });
for (const name of fs.readdirSync(tmpdir())) {
  if (!name.startsWith(prefix) || isRunning(Number(name.slice(prefix.length)))) continue;
  try {
    fs.rmSync(`${tmpdir()}/${name}`, { recursive: true, force: true });
  } catch {
    // Somebody else's.
  }
}
