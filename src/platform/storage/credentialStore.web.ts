// Unprotected: the browser only stands in for a phone.
const keyOf = (name: string) => `credential.${name}`;

export const read = async (name: string): Promise<string | null> => localStorage.getItem(keyOf(name));

export const write = async (name: string, text: string): Promise<void> => localStorage.setItem(keyOf(name), text);

export const remove = async (name: string): Promise<void> => localStorage.removeItem(keyOf(name));

export const change = async (name: string, to: (old: string | null) => string): Promise<void> =>
  localStorage.setItem(keyOf(name), to(localStorage.getItem(keyOf(name))));
