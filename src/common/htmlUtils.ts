import { warn } from '@/common/reports/log';

/** A paragraph with attributes or line breaks is wrapped again. */
export const ensureParagraph = (text: string) => (!text || /^<p>.*<\/p>$/i.test(text) ? text : `<p>${text}</p>`);

/** Each name is a pattern for how a tag begins: "p" removes `<pre>` too, "[^>]" every tag. The texts stay. */
export const stripHtmlTags = (html?: string | null, names: string | string[] = ['p', 'h1', 'h2', 'h3', 'h4']) =>
  (html ?? '').replace(new RegExp(`</?(?:${[names].flat().join('|')})[^>]*>`, 'gi'), '');

export function getParagraphContent(html?: string | null): string | null {
  if (!html) return null;
  const content = /<p[^>]*>\s*(.*)<\/p\s*>/i.exec(html)?.[1];
  if (content === undefined) warn('Malformed paragraph found: ', html);
  return content ?? null;
}
