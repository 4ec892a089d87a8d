import { segments } from '../constants';
import type { Box, Card, CardDivision, Cell, Chapter, Exercise, Video } from '../wire/chapters';
import { boxTypes, cardTypes } from './boxTypes';
import { createIds, type Reader, readCells } from './cells';
import { documentAddress } from './documents';
import { readExercise } from './exercises';
import { hexId } from './ids';
import { inlineHtml, splitOptions } from './inline';
import { type Block, type Line, readFields, toBlocks, toLines, toNumber } from './lines';
import { Mistake } from './mistake';

export type ChapterSource = {
  /** Names the file in mistakes. */
  place: string;
  text: string;
  id: string;
  versionId: string;
  collectionId: string;
  /** What the whole book teaches. A chapter may name a subject of its own. */
  subject: string;
  creditIds: string[];
  /** The skills of the curriculum that a chapter may name, by code. */
  skills: ReadonlyMap<string, { id: string }>;
  updatedAt: string;
  /** The address of a file beside the chapter, or null. */
  file(name: string): string | null;
  /** Puts a drawing beside the chapter's files, and returns its address. */
  draw(svg: string): string;
};

const exerciseLists = [
  'classroom_exercises',
  'proposed_exercises',
  'exam_exercises',
  'exclusive_exercises',
  'hidden_exercises',
] as const;
const videoLists = ['videos', 'curated_videos'] as const;
/** Exercises that a teacher wrote for a chapter. They are no part of the book, so the archive comes without them. */
const ownExercises = 'authorial_exercises';
type ExerciseList = (typeof exerciseLists)[number];

/** The facts of a chapter, `name: text`, stand above its first page. */
const readHead = (lines: Line[]) => {
  const place = lines[0]?.place ?? '';
  const end = lines.findIndex((line) => /^[#%] /.test(line.text));
  if (end < 0) throw new Mistake(place, 'the chapter has no page ("# Título")');
  const facts = new Map(readFields(lines.slice(0, end)));
  return {
    optional: (name: string) => facts.get(name) || null,
    text: (name: string) => {
      const fact = facts.get(name);
      if (!fact) throw new Mistake(place, `the chapter has no "${name}"`);
      return fact;
    },
    list: (name: string) => (facts.get(name) ?? '').split(/\s*;\s*/).filter(Boolean),
    body: lines.slice(end),
  };
};

/** A box for teachers alone, as a newer web release might bring it: no phone knows how to draw it. */
const newerBoxType = 'extra_activity';

/** School years that a chapter is written for; the final years when it names none. */
const segmentNames = new Map([
  ['anos iniciais', segments.initial],
  ['ensino médio', segments.secondary],
]);

const segmentOf = (name: string, place: string) => {
  const segment = segmentNames.get(name);
  if (!segment) throw new Mistake(place, `"segment" is ${[...segmentNames.keys()].join(' or ')}, not "${name}"`);
  return segment;
};

/** A page's cells outside fences stand in plain boxes between the named ones. */
const readBoxes = (blocks: Block[], plainType: string, reader: Reader): Box[] => {
  const boxes: Box[] = [];
  let plain: Block[] = [];
  const add = (type: string, title: string | null, complement: string | null, content: Block[]) => {
    const cells = readCells(content, reader);
    if (cells.length) {
      const id = reader.id('box', type, title ?? '', cells[0]?.id ?? '');
      const html = (text: string | null) => text && inlineHtml(text);
      boxes.push({ id, type, title: html(title), name_complement: html(complement), description: null, cells });
    }
    plain = [];
  };
  for (const block of blocks) {
    if (block.kind === 'fence' && (boxTypes.has(block.name) || block.name === newerBoxType)) {
      if (plain.length) add(plainType, null, null, plain);
      const { text, options } = splitOptions(block.argument);
      add(block.name, text || null, options.complement ?? null, toBlocks(block.lines));
    } else plain.push(block);
  }
  if (plain.length) add(plainType, null, null, plain);
  return boxes;
};

/**
 * `% Objetivo: …`, `% Missão: …` or `% Parte: …` above a page begins a division of the chapter there. What a mission
 * teaches may stand after its name: `% Missão: … -> observar; explicar`.
 */
const readDivision = (line: Line, startingIndex: number): CardDivision => {
  const found = /^% (Objetivo|Missão|Parte): (.+?)(?: -> (.+))?$/.exec(line.text);
  if (!found) throw new Mistake(line.place, 'expected "% Objetivo: …", "% Missão: …" or "% Parte: …"');
  const [, kind, title = '', expectations = ''] = found;
  return {
    starting_index: startingIndex,
    title,
    is_learning_expectation: kind === 'Objetivo',
    is_mission: kind === 'Missão',
    mission_learning_expectations: expectations.split(/\s*;\s*/).filter(Boolean),
    exercise_ids: [],
  };
};

const exercisesOn = (cards: Card[]): Exercise[] =>
  cards
    .flatMap((card) => card.boxes)
    .flatMap((box) => box.cells)
    .flatMap((cell) => (cell.type === 'ExerciseCell' ? [cell.exercise as Exercise] : []));

/** A mission knows the exercises on its pages. */
const withExercises = (divisions: CardDivision[], cards: Card[]): CardDivision[] =>
  divisions.map((division, at) => {
    const pages = cards.slice(division.starting_index, divisions[at + 1]?.starting_index);
    const exercise_ids = division.is_mission ? exercisesOn(pages).map((exercise) => exercise.exercise_id) : [];
    return { ...division, exercise_ids };
  });

/**
 * A video of the chapter's own list, written like one on a page. All play the school's own files. A video that says
 * "source: Vimeo" has a link for each quality. Its link to a stream never works, so that players try the others.
 */
const toVideo = ({ id, title, description, end_at, thumbnail, video_uri, channel_title, source }: Cell): Video => {
  const url = String(video_uri);
  const qualities = { hls: url.replace(/\.mp4$/, '.m3u8'), mobile: url, hd: url };
  return {
    id,
    title: String(title ?? ''),
    description: String(description ?? ''),
    duration: Number(end_at),
    thumbnail: String(Object(thumbnail).uri),
    url: source === 'Vimeo' ? 'https://player.vimeo.com/video/0' : url,
    author: String(channel_title ?? ''),
    source: String(source ?? 'YouTube'),
    links: source === 'Vimeo' ? Object.entries(qualities).map(([name, url]) => ({ name, url })) : [],
  };
};

/** Reads a chapter that a teacher wrote: facts, then pages, each under a `# Título {type}`. */
export const readChapter = (source: ChapterSource): { chapter: Chapter; exercises: Map<string, Exercise> } => {
  const head = readHead(toLines(source.text, source.place));
  const ids = { id: source.id, collection_id: source.collectionId, updated_at: source.updatedAt };
  const exercises = new Map<string, Exercise>();
  const reader: Reader = {
    id: createIds(source.id),
    file: (name, place) => {
      // A file that doesn't lie beside the chapter is named by its full address.
      if (name.startsWith('school://')) return name;
      const address = source.file(name);
      if (!address) throw new Mistake(place, `there is no file "${name}" beside the chapter`);
      return address;
    },
    draw: source.draw,
    exercise: (fence) => {
      const { name, exercise } = readExercise(fence, reader, ids);
      if (exercises.has(name)) throw new Mistake(fence.place, `the chapter has two exercises "${name}"`);
      exercises.set(name, exercise);
      return exercise;
    },
  };

  const plainType = head.optional('layout') === 'first' ? 'basic' : 'basic_v2';
  const divisions: CardDivision[] = [];
  const pages: { title: string; type: string | null; place: string; lines: Line[] }[] = [];
  for (const line of head.body) {
    if (line.text.startsWith('% ')) divisions.push(readDivision(line, pages.length));
    else if (line.text.startsWith('# ')) {
      const { text: title, options } = splitOptions(line.text.slice(2));
      pages.push({ title, type: Object.keys(options)[0] ?? null, place: line.place, lines: [] });
    } else if (pages.length) pages.at(-1)?.lines.push(line);
    else if (line.text) throw new Mistake(line.place, 'this stands before the first page ("# Título")');
  }

  const cards: Card[] = [];
  const lists = new Map<string, Exercise[]>();
  const videos = new Map<string, Video[]>();
  for (const { title, type, place, lines } of pages) {
    if ([...exerciseLists, ownExercises].some((list) => list === type)) {
      const list = toBlocks(lines).map((block) => {
        if (block.kind !== 'fence' || block.name !== 'exercise') {
          throw new Mistake(block.lines[0]?.place ?? place, 'only exercises may stand here');
        }
        return reader.exercise(block);
      });
      lists.set(type ?? '', list);
    } else if (videoLists.some((list) => list === type)) {
      videos.set(type ?? '', readCells(toBlocks(lines), reader).map(toVideo));
    } else if (type && !cardTypes.has(type)) throw new Mistake(place, `unknown page type "${type}"`);
    else
      cards.push({
        id: reader.id('card', title),
        title: inlineHtml(title),
        type,
        boxes: readBoxes(toBlocks(lines), plainType, reader),
      });
  }
  const list = (name: ExerciseList) => lists.get(name) ?? [];

  const headings = (cellType: string) =>
    cards
      .flatMap((card) => card.boxes)
      .flatMap((box) => box.cells)
      .filter((cell) => cell.type === cellType)
      .map((cell) => String(cell.content));
  const thumbnail = head.optional('cover');
  const unit = head.text('unit');
  const segment = head.optional('segment');
  const supportText = head.optional('support text');
  const chapter: Chapter = {
    id: source.id,
    version_id: source.versionId,
    collection_id: source.collectionId,
    display_name: head.text('title'),
    description: head.text('description'),
    thumbnail: thumbnail && reader.file(thumbnail, source.place),
    duration: toNumber(head.text('lessons'), source.place),
    published: head.optional('draft') !== 'sim',
    updated_at: source.updatedAt,
    school_year_segment_id: (segment ? segmentOf(segment, source.place) : segments.final).id,
    classifications: { subjects: [hexId('subject', head.optional('subject') ?? source.subject)] },
    headers_cells: {
      h1: headings('H1HeaderCell'),
      h2: headings('H2HeaderCell'),
      card_title: cards.map((card) => card.title),
    },
    thematic_unit: { id: hexId('unit', unit), display_name: unit, parent_value_id: null },
    terms_and_concepts: head.list('terms'),
    bncc_skill_ids: head.list('skills').map((code) => {
      const skill = source.skills.get(code);
      if (!skill) throw new Mistake(source.place, `unknown skill "${code}"`);
      return skill.id;
    }),
    support_text_url: supportText && documentAddress(supportText, source.place),
    virtual_book_url: null,
    collection_credits: source.creditIds,
    learning_expectations: [],
    card_divisions: withExercises(
      divisions.filter((division) => division.starting_index < cards.length),
      cards,
    ),
    cards,
    classroom_exercises: list('classroom_exercises'),
    proposed_exercises: list('proposed_exercises'),
    exam_exercises: list('exam_exercises'),
    exclusive_exercises: list('exclusive_exercises'),
    hidden_exercises: list('hidden_exercises'),
    videos: videos.get('videos') ?? [],
    curated_videos: videos.get('curated_videos') ?? [],
  };
  return { chapter, exercises };
};
