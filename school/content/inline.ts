import { formulaHtml } from './formula';

const entities: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' };

export const escapeText = (text: string): string => text.replace(/[&<>]/g, (sign) => entities[sign] ?? sign);

/** The HTML of one line: **bold**, *italic*, H~2~O, 10^3^, $3/4$, [links](https://…), [styled]{color: #C0392B}. */
export const inlineHtml = (text: string): string =>
  escapeText(text)
    .replace(/\^(.+?)\^/g, '<sup>$1</sup>')
    .replace(/~(.+?)~/g, '<sub>$1</sub>')
    .replace(/\$(.+?)\$/g, (_, formula: string) => formulaHtml(formula))
    .replace(/\[([^\]]+)\]\{([^}]+)\}/g, '<span style="$2">$1</span>')
    .replace(/\*\*(.+?)\*\*/g, '<strong>$1</strong>')
    .replace(/\*(.+?)\*/g, '<em>$1</em>')
    .replace(/\[(.+?)\]\((https?:[^)]+)\)/g, '<a href="$2">$1</a>');

/** A paragraph as devices expect it: in a `<p>` of its own, without line breaks inside. */
export const paragraph = (text: string): string => `<p>${inlineHtml(text)}</p>`;

/** What stands in braces at a line's end: `{size=60 inline origin="Banco da escola"}`. */
export const splitOptions = (text: string): { text: string; options: Record<string, string> } => {
  const found = /^(.*?)\s*\{([^{}]*)\}\s*$/.exec(text);
  if (!found) return { text: text.trim(), options: {} };
  const options = [...(found[2] ?? '').matchAll(/([\w-]+)(?:=(?:"([^"]*)"|(\S+)))?/g)].map(
    ([, key = '', quoted, bare]) => [key, quoted ?? bare ?? 'true'] as const,
  );
  return { text: (found[1] ?? '').trim(), options: Object.fromEntries(options) };
};
