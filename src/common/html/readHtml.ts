import { Parser } from 'htmlparser2';
import { logError } from '../reports/log';

export interface HtmlElement {
  name: string;
  attributes: Record<string, string>;
  children: HtmlNode[];
}

/** A text has its entities decoded, and its blanks as they were written. */
export type HtmlNode = HtmlElement | string;

/** Elements whose content is not for reading. */
const silent: ReadonlySet<string> = new Set(['head', 'script', 'style', 'template', 'title']);
/** Deeper elements pass their content up to the one around them: thousands of levels are too deep to be drawn. */
const deepest = 60;

export const isBlank = (node: HtmlNode) => typeof node === 'string' && /^[ \t\r\n\f]*$/.test(node);

/** Most paragraphs of a chapter are like this, and need no parser. */
const plainParagraph = /^<p>([^<&]+)<\/p>$/;

/** The nodes of a fragment, however broken its tags are. Comments are left out. */
export function readHtml(html: string): HtmlNode[] {
  const [, text] = plainParagraph.exec(html) ?? [];
  if (text) return [{ name: 'p', attributes: {}, children: [text] }];

  const root: HtmlElement = { name: 'body', attributes: {}, children: [] };
  const open = [root];
  const inner = () => open.at(-1) ?? root;
  const guessed = new Set<HtmlElement>();

  const parser = new Parser({
    onopentag(name, attributes, isImplied) {
      const parent = inner();
      if (open.length > deepest && !silent.has(name)) {
        open.push(parent);
        return;
      }
      const element = { name, attributes, children: [] };
      if (isImplied) guessed.add(element);
      if (!silent.has(name)) parent.children.push(element);
      open.push(element);
    },
    ontext(text) {
      const { name, children } = inner();
      const last = children.at(-1);
      // A line break right after `<pre>` is no part of its text.
      if (name === 'pre' && !last) text = text.replace(/^\r?\n/, '');
      if (typeof last === 'string') children[children.length - 1] = last + text;
      else children.push(text);
    },
    onclosetag(name, isImplied) {
      const closed = open.pop();
      // The parser makes three paragraphs of `<p><p>Text</p></p>`. The first and the last are empty: they are left out.
      const isLeftOver = name === 'p' && closed && (isImplied || guessed.has(closed)) && closed.children.every(isBlank);
      if (isLeftOver && inner().children.at(-1) === closed) inner().children.pop();
    },
    onprocessinginstruction(name) {
      logError('Unexpected HTML node', name);
    },
  });
  parser.end(html);
  return root.children;
}
