/*
 * Turns the blocks of a page or box into the cells that a chapter stores. `readCells` walks the
 * blocks in order and sends exercise fences to the reader, other fences to `fenceContent` and
 * plain lines to `textContent`. All of them reach files, drawings and ids through the one `Reader`
 * of the chapter, which remembers what it has given out, so the order of reading matters. Text
 * that fits no rule throws a `Mistake` with its place.
 */
import type { Cell, Exercise } from '../wire/chapters';
import { hexId } from './ids';
import { inlineHtml, paragraph, splitOptions } from './inline';
import { type Block, type Fence, type Line, readFields, toBlocks, toNumber } from './lines';
import { Mistake } from './mistake';
import { tablePicture } from './tablePicture';
import { cellsOf } from './tables';

/** What all parts of a chapter need while they are read: unique ids, and the files that the text names. */
export type Reader = {
  /** An id made from these words: it stays the same when other parts of the chapter change. */
  id(...words: string[]): string;
  /** The address of a file beside the chapter. Throws a `Mistake` if there is none. */
  file(name: string, place: string): string;
  /** The address of a drawing that was made here. */
  draw(svg: string): string;
  /**
   * `readChapter` also records the exercise under its name here and throws on a second one of that
   * name, so read each fence just once.
   */
  exercise(fence: Fence): Exercise;
};

/**
 * Equal words give equal hashes, so repeats are counted: of three `---` dividers the first gets
 * the plain id, the second that id hashed with "1", the third with "2". The count lives in this
 * closure; a second one for the same chapter would give the same ids again.
 */
export const createIds = (chapterId: string) => {
  const given = new Map<string, number>();
  return (...words: string[]): string => {
    const id = hexId(chapterId, ...words);
    const times = given.get(id) ?? 0;
    given.set(id, times + 1);
    return times ? hexId(id, String(times)) : id;
  };
};

const textOf = (lines: Line[]) => lines.map((line) => line.text).join(' ');

/** The paragraphs of a fence, cut at its blank lines. */
const paragraphs = (lines: Line[]): string =>
  toBlocks(lines)
    .map((block) => paragraph(textOf(block.lines)))
    .join('');

const picture = (line: Line, reader: Reader) => {
  // The address may hold no spaces; whatever follows the closing bracket is read as options, such
  // as the size.
  const found = /^!\[(.*)\]\((\S+)\)(.*)$/.exec(line.text);
  if (!found) throw new Mistake(line.place, 'expected a picture, ![legenda](arquivo.svg)');
  const [, subtitle = '', name = '', rest = ''] = found;
  const { options } = splitOptions(rest);
  const uri = reader.file(name, line.place);
  return {
    uri,
    high_res_uri: uri,
    size: Number(options.size ?? 100),
    subtitle: subtitle ? inlineHtml(subtitle) : null,
    source: options.source ?? 'Desenho da escola',
    ...(options.title && { title: inlineHtml(options.title) }),
    ...(options.inline && { inline: true }),
    ...(options.tall && { unlimited_height: true }),
  };
};

const table = (lines: Line[], reader: Reader) => {
  // Drops the ruling under a table's head, such as `|---|:--:|`. A row with nothing but empty
  // cells matches as well.
  const rows = lines.filter((line) => !/^[|\s:-]+$/.test(line.text)).map((line) => cellsOf(line.text));
  const uri = reader.draw(tablePicture(rows));
  return { uri, high_res_uri: uri, size: 100, subtitle: null, source: null };
};

/** Each strophe becomes a paragraph, with an empty one between two, and each verse a line of it. */
const poem = (lines: Line[]): string =>
  toBlocks(lines)
    .map((strophe) => `<p>${strophe.lines.map((line) => inlineHtml(line.text)).join('<br/>')}</p>`)
    .join('<p></p>');

/**
 * Fences whose whole body is running text, one paragraph for each block between blank lines. They
 * return before the `switch` is reached.
 */
const textCells = ['BaseTextCell', 'BibliographicReferenceCell', 'QuoteCell', 'TeacherTipCell', 'TextCell'];

const fenceContent = (fence: Fence, reader: Reader): Record<string, unknown> => {
  const { name, argument, place, lines } = fence;
  if (textCells.includes(name)) return { content: paragraphs(lines) };
  switch (name) {
    case 'TitleCell':
      return { content: paragraph(textOf(lines)) };
    case 'H1HeaderCell':
      return { content: paragraphs(lines) };
    case 'PoetryCell':
      return { content: poem(lines) };
    case 'HTMLCell':
      // The lines go out as they are, without the inline markup that other cells get.
      return { content: textOf(lines) };
    case 'GlossaryCell':
      return { items: readFields(lines).map(([word, definition]) => ({ word, definition: paragraph(definition) })) };
    case 'GalleryCell':
      return { images: lines.filter((line) => line.text).map((line) => picture(line, reader)) };
    case 'TeacherExclusiveKahootCell':
    case 'ExternalLinkCell': {
      // The first line with text is the title, and all later ones are joined into the description,
      // which is empty if there are none.
      const [title, ...description] = lines.filter((line) => line.text);
      if (!title || !URL.canParse(argument)) throw new Mistake(place, 'a link needs an address and a title');
      return { url: argument, title: title.text, description: textOf(description) };
    }
    case 'VideoCell': {
      // `toVideo` in the chapter reader builds the chapter's video lists from these same fields,
      // so a renamed one must change there too. A duration of 90 gives `PT90S` and an `end_at` of
      // 90.
      const video = Object.fromEntries(readFields(lines));
      const duration = toNumber(video.duration, place);
      return {
        video_uri: reader.file(argument, place),
        thumbnail: { uri: reader.file(video.thumbnail ?? '', place) },
        duration: `PT${duration}S`,
        start_at: 0,
        end_at: duration,
        channel_title: video.channel ?? null,
        instruction: paragraph(video.instruction ?? ''),
        ...(video.title && { title: video.title, description: video.description ?? '' }),
        ...(video.source && { source: video.source }),
      };
    }
    default:
      throw new Mistake(place, `unknown cell "${name}"`);
  }
};

/** Small pictures between the words of a sentence: `um sinal ![seta](seta.svg) no meio`. */
const withSigns = (html: string, place: string, reader: Reader): string =>
  html.replace(
    /!\[([^\]]*)\]\(([^)]+)\)/g,
    (_, alt: string, name: string) =>
      `<img src="${reader.file(name, place)}" style="width: 24px; height: 24px" alt="${alt}"/>`,
  );

/**
 * The start of the first line decides the kind of cell. A picture at the very start becomes a cell
 * of its own; one later in a sentence falls through to the end and becomes a small sign.
 */
const textContent = (lines: [Line, ...Line[]], reader: Reader): { type: string; [key: string]: unknown } => {
  const [first] = lines;
  const text = textOf(lines);
  const items = (marker: RegExp) => {
    // Each line must carry the marker, so an item can't run on to a second line.
    const stray = lines.find((line) => !marker.test(line.text));
    if (stray) throw new Mistake(stray.place, 'this line is no item of the list above it');
    return lines.map((line) => paragraph(line.text.replace(marker, '')));
  };
  const heading = /^(#{2,4}) (.+)$/.exec(text);
  // The number of signs gives the level: `### Solo` becomes an `H3HeaderCell`.
  if (heading) return { type: `H${heading[1]?.length}HeaderCell`, content: paragraph(heading[2] ?? '') };
  if (first.text === '---') return { type: 'DividerCell' };
  if (first.text.startsWith('![')) return { type: 'ImageCell', ...picture(first, reader) };
  if (first.text.startsWith('|')) return { type: 'ImageCell', ...table(lines, reader) };
  if (first.text.startsWith('- ')) return { type: 'BulletListCell', items: items(/^- /) };
  if (first.text.startsWith('-> ')) return { type: 'ArrowListCell', items: items(/^-> /) };
  if (/^\d+\. /.test(first.text)) {
    // Only the first number counts: a list beginning `3. ` starts at 3, whatever the later lines
    // say.
    return { type: 'NumericListCell', items: items(/^\d+\. /), starts_at: Number.parseInt(first.text, 10) };
  }
  if (first.text.startsWith('> ')) {
    return { type: 'QuoteCell', content: paragraph(lines.map((line) => line.text.replace(/^> ?/, '')).join(' ')) };
  }
  return { type: 'TextCell', content: withSigns(paragraph(text), first.place, reader) };
};

/** Reads a part of a chapter that holds cells only. */
export const readCells = (blocks: Block[], reader: Reader): Cell[] => {
  const cells: Cell[] = [];
  for (const block of blocks) {
    // Must come before the other fences, since `fenceContent` has no case for exercises and would
    // throw.
    if (block.kind === 'fence' && block.name === 'exercise') {
      const exercise = reader.exercise(block);
      cells.push({ id: reader.id('ExerciseCell', exercise.exercise_id), type: 'ExerciseCell', exercise });
      continue;
    }
    const content: { type: string; [key: string]: unknown } =
      block.kind === 'fence' ? { type: block.name, ...fenceContent(block, reader) } : textContent(block.lines, reader);
    const previous = cells.at(-1);
    // Paragraphs in a row are one cell, so that a picture can stand beside them.
    if (content.type === 'TextCell' && previous?.type === 'TextCell') {
      // The joined cell keeps the id made from its first paragraph, so changes to later paragraphs
      // leave that id alone. Elsewhere the id hashes the whole content, and even another order of
      // its fields would change it.
      previous.content = `${previous.content}${content.content}`;
    } else cells.push({ id: reader.id(JSON.stringify(content)), ...content });
  }
  return cells;
};
