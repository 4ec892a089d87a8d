import { decodeHTML } from 'entities/decode';
import { warn } from '@/common/reports/log';

/** A paragraph that has attributes or line breaks gets a second `<p>` around it, which `readHtml` leaves out again. */
export const ensureParagraph = (text: string) => (!text || /^<p>.*<\/p>$/i.test(text) ? text : `<p>${text}</p>`);

/** Each name is a pattern for how a tag begins: "p" removes `<pre>` too. The texts stay. */
export const stripHtmlTags = (html?: string | null, names: string | string[] = ['p', 'h1', 'h2', 'h3', 'h4']) =>
  (html ?? '').replace(new RegExp(`</?(?:${[names].flat().join('|')})[^>]*>`, 'gi'), '');

/** Takes every tag away, and nothing else: entities stay as they are written. */
export const cleanHtml = (text: string) => text.replace(/<[^>]+>/g, '');

// A "<" before a blank or a digit means "less than" and begins no tag. A quoted value may hold a ">".
const tagOrComment = /<(?:!--.*?-->|[/!]?[a-z](?:"[^"]*"|'[^']*'|[^"'>])*>)/gis;
const partsWords = /^<(?:br|\/(?:p|div|li|h\d|td|th|tr))\b/i;

/** What a reader sees of a fragment: no tags, and each entity decoded once. */
export const getPlainText = (html?: string | null) =>
  decodeHTML((html ?? '').replace(tagOrComment, (tag) => (partsWords.test(tag) ? ' ' : ''))).trim();

export function getParagraphContent(html?: string | null): string | null {
  if (!html) return null;
  const content = /<p[^>]*>\s*(.*)<\/p\s*>/i.exec(html)?.[1];
  if (content === undefined) warn('Malformed paragraph found: ', html);
  return content ?? null;
}
