import { colors, GoogleColors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';

interface FileTypeData {
  type: string;
  /** The type in words that people read. */
  name: string;
  icon: { name: GlyphName<'MaterialCommunityIcons'>; color: string; size: number; transforms?: { rotate: string }[] };
  /** Whether such a file has a picture worth showing. */
  hasThumbnail: boolean;
}

const icon = (name: FileTypeData['icon']['name'], color: string) => ({ name, color, size: 24 });

const other: FileTypeData = {
  type: 'other',
  name: 'Outro',
  icon: { ...icon('step-forward-2', colors.NEUTRAL_XDARK), transforms: [{ rotate: '90deg' }] },
  hasThumbnail: false,
};

/** The first pattern that is found in the MIME type decides. */
const fileTypes: [RegExp, FileTypeData][] = [
  [
    /google-apps\.presentation$/,
    {
      type: 'presentation',
      name: 'Slide',
      icon: icon('file-presentation-box', GoogleColors.YELLOW),
      hasThumbnail: false,
    },
  ],
  [
    /^application\/pdf$/,
    { type: 'pdf', name: 'PDF', icon: icon('file-pdf-box', colors.STRONG_RED), hasThumbnail: false },
  ],
  [
    /google-apps\.document$/,
    { type: 'document', name: 'Documento', icon: icon('file-document', GoogleColors.BLUE), hasThumbnail: false },
  ],
  [
    /(^image\/|google-apps\.(drawing|photo)$)/,
    { type: 'image', name: 'Imagem', icon: icon('image', colors.NEUTRAL_XDARK), hasThumbnail: true },
  ],
  [
    /google-apps\.spreadsheet$/,
    {
      type: 'spreadsheet',
      name: 'Planilha',
      icon: icon('google-spreadsheet', GoogleColors.GREEN),
      hasThumbnail: false,
    },
  ],
  [
    /(^video\/|google-apps\.video$)/,
    { type: 'video', name: 'Vídeo', icon: icon('play-circle-outline', colors.VANTEL_PURPLE), hasThumbnail: true },
  ],
  [
    /(^audio\/|google-apps\.audio$)/,
    { type: 'audio', name: 'Áudio', icon: icon('play-circle-outline', colors.VANTEL_PURPLE), hasThumbnail: false },
  ],
];

export const toFileTypeData = (mimeType?: string | null): FileTypeData =>
  fileTypes.find(([pattern]) => pattern.test(mimeType ?? ''))?.[1] ?? other;
