/*
 * Shows hashtags, highlight indicators and comment balloons over a handful of invented highlights.
 * These are built once at module level, and the reader object tells the pieces whose they are: the
 * reader's own, a known teacher's or those of someone unknown. HighlightPieces keeps the lists
 * that can shrink, so deleting a hashtag or a highlight goes through a callback into state and the
 * piece is drawn again without it.
 */
import { useState } from 'react';
import { colors } from '@/common/styles/colors';
import { ChapterHighlight, type ChapterHighlightRecord } from '@/model/models/ChapterHighlight';
import { Balloon } from '@/ui/highlights/CommentsBalloon';
import { Hashtag } from '@/ui/highlights/Hashtag';
import { HashtagsIndicator } from '@/ui/highlights/HashtagsIndicator';
import { HeaderIndicator } from '@/ui/highlights/HighlightHeaderIndicator';
import { longText, Piece, StyledText } from './Piece';

/**
 * A day is 24 × 60 × 60 × 1000 = 86,400,000 ms. The constants below call this while the module
 * loads, so their age is counted from that moment.
 */
const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000);
/**
 * The given fields are spread last and may replace the defaults. Each call makes a new object,
 * which matters because removal below compares by identity.
 */
const mark = (id: string, fields: Partial<ChapterHighlightRecord> = {}) =>
  new ChapterHighlight({ id, chapterId: 'agua', content: '<p>A água evapora.</p>', ...fields });

/**
 * Without an authorId it counts as the reader's own, and it has neither comment nor hashtags.
 */
const bare = mark('bare');
const noted = mark('noted', { comment: `${longText}, escrito por mim.`, hashtags: ['prova', 'SuperImportante'] });
/**
 * The second hashtag is one long word with nowhere to break, for seeing how the indicator handles
 * it with and without ellipsize.
 */
const ofTeacher = mark('teacher', {
  authorId: 'lia',
  comment: 'Cai na prova de sexta.',
  hashtags: ['boraestudar', 'umahashtagbemcompridaquenaocabeemumalinhadotelefone'],
  updatedAt: daysAgo(1),
});
/**
 * Has an author whom getAuthor does not know, so the pieces must manage with undefined.
 */
const ofStranger = mark('stranger', { authorId: 'gone', updatedAt: daysAgo(150) });

const reader = {
  // A highlight with no authorId is the reader's own: true for bare and noted, false for 'lia' and
  // 'gone'.
  isHighlightMine: ({ authorId }: ChapterHighlight) => !authorId,
  getAuthor: ({ authorId }: ChapterHighlight) => (authorId === 'lia' ? { name: 'Lia da Costa' } : undefined),
  mayShowPrivacyInformation: false,
};
const primaryColor = colors.FOREST_GREEN;
const nothing = () => {};

/** What readers wrote on the paragraphs of a chapter. */
export function HighlightPieces() {
  // Starts with all three kinds of author mixed. The highlights are the module's constants, so
  // leaving the tab and returning brings back the removed ones.
  const [kept, setKept] = useState([ofTeacher, ofStranger, noted, bare]);
  // The labels also serve as React keys, so they must be distinct. Deleting one filters by label.
  const [hashtags, setHashtags] = useState(['prova', 'naoentendi', 'capitulo3']);
  const [isSelected, select] = useState(true);
  // Removes by identity: the balloon must hand back the very object it was given, as a copy would
  // match nothing. The updater form works on the latest list, even if two removals come before the
  // next render.
  const remove = (removed: ChapterHighlight) => setKept((marks) => marks.filter((one) => one !== removed));
  return (
    <>
      <Piece name="Hashtag">
        {hashtags.map((label) => (
          <Hashtag
            key={label}
            label={label}
            hashtagContainerStyle={{ backgroundColor: primaryColor }}
            onDeleteHashtag={() => setHashtags(hashtags.filter((one) => one !== label))}
          />
        ))}
        <Hashtag readOnly label={longText} hashtagContainerStyle={{ backgroundColor: primaryColor }} />
      </Piece>
      <Piece name="HashtagsIndicator" isRow={false}>
        <HashtagsIndicator hashtags={ofTeacher.hashtags} primaryColor={primaryColor} />
        <HashtagsIndicator ellipsize hashtags={ofTeacher.hashtags} primaryColor={primaryColor} />
        <HashtagsIndicator ellipsize hashtags={['superimportante', 'b', 'c']} primaryColor={primaryColor} />
      </Piece>
      <Piece name="HighlightHeaderIndicator" isRow={false}>
        <HeaderIndicator {...reader} highlights={[noted]} primaryColor={primaryColor} />
        <HeaderIndicator {...reader} highlights={[ofTeacher, ofStranger, noted]} primaryColor={primaryColor} />
        <HeaderIndicator {...reader} highlights={[ofStranger]} primaryColor={primaryColor} />
      </Piece>
      <Piece name="CommentsBalloon" isRow={false}>
        <StyledText>Na aba de destaques; os próprios podem ser excluídos</StyledText>
        <Balloon
          {...reader}
          alwaysShowArrow
          showMoreOptions
          highlights={kept}
          primaryColor={primaryColor}
          onEditingPress={nothing}
          onDeletePress={remove}
        />
        <StyledText>Ao lado da página; um toque o escolhe</StyledText>
        <Balloon
          {...reader}
          mayShowPrivacyInformation
          showMoreOptions
          arrowDirection="left"
          isSelected={isSelected}
          highlights={[mark('shared', { shared: true, hashtags: ['vamospraticar'] }), bare, ofTeacher]}
          primaryColor={primaryColor}
          onBalloonPress={() => select(!isSelected)}
          onEditingPress={nothing}
        />
      </Piece>
    </>
  );
}
