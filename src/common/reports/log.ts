// Only a development build speaks; released apps and tests stay silent.
const isSpeaking = process.env.NODE_ENV === 'development';

export function log(...values: unknown[]) {
  if (isSpeaking) console.log(...values);
}

export function warn(...values: unknown[]) {
  if (isSpeaking) console.warn(...values);
}

export function logError(...values: unknown[]) {
  if (isSpeaking) console.error(...values);
}

export function warnIf(condition: boolean, ...values: unknown[]): boolean {
  if (condition) warn(...values);
  return condition;
}

export function logErrorIf(condition: boolean, ...values: unknown[]): boolean {
  if (condition) logError(...values);
  return condition;
}
