import type { BnccSkill } from '../records/chapter';

export const convertToSingleLineText = ({ code, text }: Pick<BnccSkill, 'code' | 'text'>) =>
  code ? `(${code}) ${text}` : text;
