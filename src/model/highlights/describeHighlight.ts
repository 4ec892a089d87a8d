import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { highlightColorsInfo, highlightDefaultColorInfo } from './highlightColors';

type Written = Pick<ChapterHighlight, 'comment' | 'hashtags'>;

export const hasComment = ({ comment }: Pick<Written, 'comment'>) => Boolean(comment);
export const hasHashtags = ({ hashtags }: Pick<Written, 'hashtags'>) => hashtags.length > 0;

const describe = (texts: { comment: string; hashtags: string; plain: string }) => (highlight: Written) => {
  if (hasComment(highlight)) return texts.comment;
  return hasHashtags(highlight) ? texts.hashtags : texts.plain;
};

/** What somebody else did, to stand after their first name. */
export const getActionText = describe({
  comment: 'comentou um trecho',
  hashtags: 'criou hashtags',
  plain: 'destacou um trecho',
});

/** The title of one's own highlight. */
export const getHighlightDescription = describe({
  comment: 'Meu comentário',
  hashtags: 'Minhas hashtags',
  plain: 'Meu destaque',
});

export const getColorInfo = ({ color }: Pick<ChapterHighlight, 'color'>) =>
  highlightColorsInfo.find(({ name }) => name === color) ?? highlightDefaultColorInfo;
