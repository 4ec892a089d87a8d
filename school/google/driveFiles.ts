import { driveId } from '../content/ids';
import { samplePictures } from '../content/samplePictures';

interface DriveFile {
  id: string;
  name: string;
  mimeType: string;
  thumbnailLink?: string;
}

const folder: DriveFile = { id: driveId('Escola'), name: 'Escola', mimeType: 'application/vnd.google-apps.folder' };

const topics = [
  'A cidade',
  'A água',
  'As estações',
  'As frações',
  'As plantas',
  'Meu bairro',
  'Nossos avós',
  'O corpo humano',
  'O filtro',
  'O sistema solar',
  'O vento',
  'Os insetos',
  'Os mapas',
  'Os verbos',
];

const kinds: [name: (topic: string) => string, mimeType: string][] = [
  [(topic) => `${topic}, anotações`, 'application/vnd.google-apps.document'],
  [(topic) => `${topic}, seminário`, 'application/vnd.google-apps.presentation'],
  [(topic) => `${topic}, tabela`, 'application/vnd.google-apps.spreadsheet'],
  [(topic) => `${topic}.pdf`, 'application/pdf'],
  [(topic) => `${topic}, entrevista.mp3`, 'audio/mpeg'],
  [(topic) => `${topic}, experiência.mp4`, 'video/mp4'],
  [(topic) => `${topic}, desenho.png`, 'image/png'],
  [(topic) => `${topic}, foto do caderno.png`, 'image/png'],
];

/** A file that only its owner may share. */
const ofTheTeacher = 'Gabarito da professora.pdf';
export const notToBeShared = driveId(ofTheTeacher);

type NamedFile = [name: string, mimeType: string];

/** Names that trip up whoever writes a search, and others that stand out. */
const special: NamedFile[] = [
  ["Copo d'água.png", 'image/png'],
  ["A última gota d'água, redação", 'application/vnd.google-apps.document'],
  ['Aula 1\\2, resumo.pdf', 'application/pdf'],
  ['O "menor" vulcão do mundo.png', 'image/png'],
  [
    'Relatório completo da visita ao museu de ciências, com as perguntas que a turma fez ao guia.pdf',
    'application/pdf',
  ],
  ['Documento sem título', 'application/vnd.google-apps.document'],
  ['Pesquisa com a família', 'application/vnd.google-apps.form'],
  [ofTheTeacher, 'application/pdf'],
];

const named = [
  ...special,
  ...topics.flatMap((topic) => kinds.map(([nameOf, mimeType]): NamedFile => [nameOf(topic), mimeType])),
];

const pictures = samplePictures();
/** 120 files, by name, and the folder that they lie in. */
export const driveFiles: DriveFile[] = named
  .map(([name, mimeType], index) => ({
    id: driveId(name),
    name,
    mimeType,
    ...(/^(image|video)\//.test(mimeType) && {
      thumbnailLink: `school://cdn/pictures/${pictures[index % pictures.length]}.png`,
    }),
  }))
  .concat(folder)
  .sort((one, other) => one.name.localeCompare(other.name, 'pt-BR', { numeric: true }));

type Term = (file: DriveFile) => boolean;
const text = String.raw`'((?:[^'\\]|\\['\\])*)'`;
const plain = (quoted: string) => quoted.replace(/\\(.)/g, '$1');
const terms: [RegExp, (value: string) => Term][] = [
  [/^trashed = false$/, () => () => true],
  [new RegExp(`^mimeType != ${text}$`), (type) => (file) => file.mimeType !== plain(type)],
  [
    new RegExp(`^name contains ${text}$`),
    (part) => (file) => file.name.toLowerCase().includes(plain(part).toLowerCase()),
  ],
];

/** Reads the part of Google's query language that the app writes; null for what breaks its rules. */
export function findFiles(query: string): DriveFile[] | null {
  const parts = query.split(/ and (?=(?:[^'\\]|\\.|'(?:[^'\\]|\\.)*')*$)/i);
  const filters = parts.map((part) => {
    for (const [pattern, read] of terms) {
      const found = pattern.exec(part);
      if (found) return read(found[1] ?? '');
    }
    return null;
  });
  return filters.every((filter) => filter !== null)
    ? driveFiles.filter((file) => filters.every((filter) => filter(file)))
    : null;
}
