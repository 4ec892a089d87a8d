// Paragraphs with a line break inside don't match: `cutLeftOver` finds them.
const paragraphElement = /<p[^>\r\n\u2028\u2029]*>.*?<\/p>/g;

/**
 * Cuts the HTML of a cell into the paragraphs that a reader can highlight, each with its HTML. Never change their text
 * here: older highlights are found again by the text of their paragraph.
 */
export function splitParagraphs(html: string): string[] {
  const paragraphs: string[] = [];
  let end = 0;
  // `matchAll` would take a quarter longer over a chapter.
  for (let found = paragraphElement.exec(html); found; found = paragraphElement.exec(html)) {
    if (end < found.index) paragraphs.push(...cutLeftOver(html.slice(end, found.index)));
    paragraphs.push(found[0]);
    end = paragraphElement.lastIndex;
  }
  if (end === 0) return html ? [html] : [];
  if (end < html.length) paragraphs.push(...cutLeftOver(html.slice(end)));
  return paragraphs;
}

const cutLeftOver = (html: string) => html.split(/(?<=<\/p>)/).filter(showsSomething);

const showsSomething = (part: string) => /<img\b/i.test(part) || /\S/.test(part.replace(/<[^>]*>|&nbsp;/g, ''));
