import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { chunk } from 'es-toolkit';

import { Mistake } from './mistake';
import { sampleFolder } from './tables';

const fileOf = (name: string) => join(sampleFolder, 'documents', `${name}.txt`);

/** The address of a document that opens outside of the app. */
export const documentAddress = (name: string, place: string): string => {
  if (!existsSync(fileOf(name))) throw new Mistake(place, `there is no document "${name}"`);
  return `school://cdn/documents/${name}.pdf`;
};

const letterSize = 12;
const lineHeight = 18;
const linesOnPage = 38;
/** Letters that fit a line, at their usual width. */
const lineLength = 80;

/** Cut at the last blank before a line is full. */
const toLines = (paragraph: string): string[] =>
  paragraph.match(new RegExp(`.{1,${lineLength}}(?= |$)`, 'g'))?.map((line) => line.trim()) ?? [''];

const drawPage = (lines: string[]): string => {
  const drawn = lines.map((line) => {
    const [font, text] = line.startsWith('# ') ? ['F2', line.slice(2)] : ['F1', line];
    return `/${font} ${letterSize} Tf (${text.replace(/[\\()]/g, '\\$&')}) Tj T*`;
  });
  return `BT ${lineHeight} TL 64 760 Td ${drawn.join('\n')} ET`;
};

const font = (name: string) => `<< /Type /Font /Subtype /Type1 /BaseFont /${name} /Encoding /WinAnsiEncoding >>`;

/** A plain PDF. Paragraphs are lines of their own, and headings begin with "# ". */
const toPdf = (text: string): Uint8Array => {
  const pages = chunk(text.trim().split('\n').flatMap(toLines), linesOnPage).map(drawPage);
  const first = 5;
  const kids = pages.map((_, at) => `${first + 2 * at} 0 R`).join(' ');
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Kids [${kids}] /Count ${pages.length} /MediaBox [0 0 595 842] >>`,
    font('Helvetica'),
    font('Helvetica-Bold'),
    ...pages.flatMap((page, at) => [
      `<< /Type /Page /Parent 2 0 R /Resources << /Font << /F1 3 0 R /F2 4 0 R >> >> /Contents ${first + 2 * at + 1} 0 R >>`,
      `<< /Length ${page.length} >>\nstream\n${page}\nendstream`,
    ]),
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, at) => {
    const place = file.length;
    file += `${at + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const size = objects.length + 1;
  const index = `xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}`;
  const end = `trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`;
  // One byte a letter, as in the encoding of the fonts.
  return Buffer.from(file + index + end, 'latin1');
};

export const sampleDocument = (file: string): Uint8Array | null => {
  const [, name] = /^([\w-]+)\.pdf$/.exec(file) ?? [];
  return name && existsSync(fileOf(name)) ? toPdf(readFileSync(fileOf(name), 'utf8')) : null;
};
