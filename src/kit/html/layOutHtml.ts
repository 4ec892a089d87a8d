import { type ColorValue, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { weakMapMemoize } from 'reselect';
import { readTextStyle } from '@/common/html/inlineStyle';
import { type HtmlElement, type HtmlNode, isBlank } from '@/common/html/readHtml';
import { withSingleFontFile } from '@/common/styles/fonts';
import type { HtmlStyles } from './defaultHtmlStyles';
import { isInLine } from './HtmlPicture';

/** A piece of text in one style. Without a style of its own it looks like its paragraph. */
interface TextRun {
  kind: 'text';
  text: string;
  style: TextStyle | null;
  /** The address of its link. */
  href?: string;
  /** It stands above or below the line, by the style's `top`. */
  isShifted?: boolean;
  /** Several spaces in a row are kept: it is code, or a drawing made of letters. */
  isPreformatted?: boolean;
}
interface Picture {
  kind: 'picture';
  attributes: HtmlElement['attributes'];
  tintColor?: ColorValue;
}
type Inline = TextRun | Picture;

export interface Paragraph {
  kind: 'paragraph';
  box: ViewStyle;
  text: TextStyle;
  inlines: Inline[];
}
export type Block =
  | Paragraph
  | (Picture & { box: ViewStyle })
  | { kind: 'list'; isNumbered: boolean; box: ViewStyle; items: Block[][] }
  | { kind: 'table'; rows: Block[][][] };

/** How each tag makes a text look. Styles that callers give for a tag win over these. */
const tagStyles: Record<string, TextStyle> = {
  ...Object.fromEntries(
    ['b', 'strong', 'th', 'h1', 'h2', 'h3', 'h4', 'h5', 'h6'].map((name) => [name, { fontWeight: 'bold' }]),
  ),
  ...Object.fromEntries(['i', 'em', 'cite', 'dfn', 'var'].map((name) => [name, { fontStyle: 'italic' }])),
  u: { textDecorationLine: 'underline' },
  s: { textDecorationLine: 'line-through' },
  strike: { textDecorationLine: 'line-through' },
};
const paragraphTags: ReadonlySet<string> = new Set(
  'p div li h1 h2 h3 h4 h5 h6 pre blockquote section article header footer figure figcaption center address dt dd caption'.split(
    ' ',
  ),
);
const textProperties: ReadonlySet<string> = new Set([
  'color',
  'fontFamily',
  'fontSize',
  'fontStyle',
  'fontWeight',
  'letterSpacing',
  'lineHeight',
  'textAlign',
  'textDecorationLine',
  'textTransform',
  'top',
]);

/** Splits a paragraph's style into what its texts take and what its box takes. Done once for each style. */
const part = weakMapMemoize((style: TextStyle | undefined): { text: TextStyle; box: ViewStyle } => {
  const entries = Object.entries(style ?? {});
  return StyleSheet.create({
    text: Object.fromEntries(entries.filter(([name]) => textProperties.has(name))),
    box: Object.fromEntries(entries.filter(([name]) => !textProperties.has(name))),
  });
});

/** Lays changes over a style. Without any it returns the same object: `tidy` then gives a text no style of its own. */
const change = weakMapMemoize((style: TextStyle, ...changes: (TextStyle | undefined)[]): TextStyle => {
  const changed = Object.assign({}, ...changes);
  return Object.keys(changed).length ? { ...style, ...changed } : style;
});

interface Around {
  text: TextStyle;
  href?: string;
  isShifted?: boolean;
  isPreformatted?: boolean;
}

/** The HTML as blocks from top to bottom. Text outside of any paragraph becomes a paragraph, too. */
export function layOutHtml(nodes: HtmlNode[], styles: HtmlStyles, scale: number): Block[] {
  const body = part(styles.p);

  const enter = ({ name, attributes }: HtmlElement, around: Around): Around => {
    const text = change(around.text, tagStyles[name], part(styles[name]).text);
    return {
      text: attributes.style ? change(text, readTextStyle(attributes.style, scale)) : text,
      href: name === 'a' ? attributes.href?.trim() || undefined : around.href,
      isShifted: around.isShifted || name === 'sub' || name === 'sup',
      isPreformatted: around.isPreformatted || name === 'pre' || name === 'code',
    };
  };

  /** The blocks inside a block element. `box` is the style around the texts and pictures that lie directly in it. */
  function readBlocks(children: HtmlNode[], around: Around, box: ViewStyle): Block[] {
    const blocks: Block[] = [];
    let line: Inline[] = [];
    const endParagraph = () => {
      const inlines = tidy(line, around.text);
      if (inlines.length) blocks.push({ kind: 'paragraph', box, text: toFontFile(around.text), inlines });
      line = [];
    };
    const read = (node: HtmlNode, here: Around) => {
      if (typeof node === 'string') {
        const { text: style, href, isShifted, isPreformatted } = here;
        const text = isPreformatted ? node : withSingleBlanks(node);
        line.push({ kind: 'text', text, style, href, isShifted, isPreformatted });
      } else if (node.name === 'br') {
        line.push({ kind: 'text', text: '\n', style: around.text });
      } else if (node.name === 'img') {
        const { attributes } = node;
        const picture: Picture = { kind: 'picture', attributes, tintColor: styles.img?.tintColor };
        if (isInLine(attributes)) {
          line.push(picture);
        } else if (attributes.src) {
          endParagraph();
          blocks.push({ ...picture, box });
        }
      } else if (node.name === 'ul' || node.name === 'ol' || node.name === 'table' || paragraphTags.has(node.name)) {
        endParagraph();
        blocks.push(...readBlock(node, enter(node, here)));
      } else {
        const inside = enter(node, here);
        for (const child of node.children) read(child, inside);
      }
    };
    for (const child of children) read(child, around);
    endParagraph();
    return blocks;
  }

  function readBlock(element: HtmlElement, around: Around): Block[] {
    const { name, children } = element;
    if (name === 'table') {
      const rows = findAll(element, 'tr').map((row) =>
        row.children
          .filter((cell): cell is HtmlElement => typeof cell !== 'string')
          .map((cell) => readBlocks(cell.children, enter(cell, around), {})),
      );
      const others = readBlocks(findOutsideCells(element), around, body.box);
      return rows.length ? [...others, { kind: 'table', rows }] : others;
    }
    if (name === 'ul' || name === 'ol') {
      const items = children
        .filter((child) => !isBlank(child))
        .map((child) =>
          typeof child !== 'string' && child.name === 'li'
            ? readBlocks(child.children, enter(child, around), part(styles.li).box)
            : readBlocks([child], around, part(styles.li).box),
        );
      return [{ kind: 'list', isNumbered: name === 'ol', box: part(styles[name]).box, items }];
    }
    const box = styles[name] ? part(styles[name]).box : body.box;
    const blocks = readBlocks(children, around, box);
    if (name !== 'p' || blocks.length) return blocks;
    return [{ kind: 'paragraph', box, text: toFontFile(around.text), inlines: [] }];
  }

  return readBlocks(nodes, { text: body.text }, body.box);
}

const findAll = (element: HtmlElement, name: string): HtmlElement[] =>
  element.children.flatMap((child) => {
    if (typeof child === 'string' || child.name === 'table') return [];
    return child.name === name ? [child] : findAll(child, name);
  });

const tableParts: ReadonlySet<string> = new Set(['thead', 'tbody', 'tfoot', 'tr']);

/** The caption of a table, and what stands outside of its cells by mistake. */
const findOutsideCells = ({ name, children }: HtmlElement): HtmlNode[] =>
  children.flatMap((child) => {
    if (typeof child === 'string') return child;
    if (tableParts.has(child.name)) return findOutsideCells(child);
    return name === 'tr' ? [] : child;
  });

/** Gives a style the font file that it needs. Ignores weights in numbers, such as 700. */
const toFontFile = weakMapMemoize(({ fontWeight, ...style }: TextStyle): TextStyle => {
  const text = withSingleFontFile(Number.isNaN(Number(fontWeight)) ? { ...style, fontWeight } : style);
  return StyleSheet.create({ text }).text;
});

/** Puts one blank in place of several. Most texts have single ones only: to look first is much quicker. */
const withSingleBlanks = (text: string) => (/[\t\r\n\f]| {2}/.test(text) ? text.replace(/[ \t\r\n\f]+/g, ' ') : text);

const endsWithBlank = (text: string) => text.endsWith(' ') || text.endsWith('\n');

/** Has arrows drawn as letters, where systems would draw emoji. */
const withPlainArrows = (text: string) => text.replace(/[\u2196-\u2199](?!\uFE0E)/g, '$&\uFE0E');

/** Joins what looks alike, and drops the blanks at both ends and beside another blank. */
function tidy(line: Inline[], paragraph: TextStyle): Inline[] {
  const inlines: Inline[] = [];
  let endsBlank = true;
  for (const inline of line) {
    if (inline.kind === 'picture') {
      inlines.push(inline);
      endsBlank = false;
      continue;
    }
    const text = withPlainArrows(endsBlank && !inline.isPreformatted ? inline.text.replace(/^ +/, '') : inline.text);
    if (!text) continue;
    endsBlank = endsWithBlank(text);
    const { style, href, isShifted } = inline;
    const last = inlines.at(-1);
    const own = style && style !== paragraph ? toFontFile(style) : null;
    if (last?.kind === 'text' && last.style === own && last.href === href && !last.isShifted && !isShifted) {
      last.text += text;
    } else {
      inlines.push({ kind: 'text', text, style: own, href, isShifted });
    }
  }
  const last = inlines.at(-1);
  if (last?.kind === 'text' && endsWithBlank(last.text)) {
    last.text = last.text.replace(/[ \n]+$/, '');
    if (!last.text) inlines.pop();
  }
  return inlines;
}
