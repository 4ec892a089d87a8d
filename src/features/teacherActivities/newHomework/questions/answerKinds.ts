import type { GlyphName } from '@/common/styles/glyphs';

interface Look {
  label: string;
  icon: GlyphName<'MaterialIcons'>;
}

/** How students can answer an essay question that they get as homework. */
export const answerKinds = {
  text: { label: 'DIGITANDO', icon: 'keyboard' },
  photo: { label: 'FOTO', icon: 'photo-camera' },
} satisfies Record<string, Look>;

export type OfferedAnswerKind = keyof typeof answerKinds;
