/*
 * Shows the pages of the sample books one at a time, driven by the query of the address.
 * `BookPages` loads the books once and provides their store, `Pages` flattens the chapters into
 * one list and holds the position, and `Page` holds a card with the highlights made on it.
 * Highlights live only in the state of `Page`, and what would open an editor or a list is just
 * noted in text below the card.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { fontScales } from '@/common/utils';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { OrientationProvider } from '@/kit/contexts/OrientationContext';
import { Spinner } from '@/kit/feedback/Spinner';
import { calculateContainerMaxWidth } from '@/model/chapters/contentWidth';
import { getHighlightables } from '@/model/highlights/getHighlightables';
import type { Chapter } from '@/model/models/Chapter';
import { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { ContentCard } from '@/model/models/ContentCard';
import type { Paragraph } from '@/model/records/chapter';
import { codes, onReleased } from '@/platform/hardwareKeys';
import { LectureCard } from '@/ui/pages/LectureCard';
import { markParagraph } from './markParagraph';
import { StyledText } from './Piece';
import { loadSampleBooks, type SampleBooks } from './sampleBooks';

/**
 * Read once as the module loads. Where there is no `location`, the query is empty and the defaults
 * apply.
 */
const asked = new URLSearchParams(globalThis.location?.search);
/**
 * The query gives a position in `fontScales`, not a scale: without it the first is used, and a
 * position that does not exist gives undefined.
 */
const scale = Object.values(fontScales)[Number(asked.get('scale') ?? 0)]?.scale;
const subject = { color: colors.FOREST_GREEN, secondaryColor: colors.BLUE_TWO };

/**
 * `/?kit=books&as=caio`: every page of the sample books, as that person reads it. New highlights stay until the page
 * turns. The arrow keys turn it, too.
 */
export function BookPages() {
  const [books, setBooks] = useState<SampleBooks>();
  useEffect(() => {
    void loadSampleBooks(asked.get('as') ?? 'lia').then(setBooks);
  }, []);
  if (!books) return <Spinner />;
  return (
    <Provider store={books.store as never}>
      <OrientationProvider>
        <Pages chapters={books.chapters} />
      </OrientationProvider>
    </Provider>
  );
}

function Pages({ chapters }: { chapters: Chapter[] }) {
  // The address counts from 1 and the index from 0, so `page=3` gives 2 and no page gives 0.
  const [index, setIndex] = useState(Number(asked.get('page') ?? 1) - 1);
  // Each card keeps the list of its own chapter, by which `Page` can tell the last card of the
  // chapter from the last of all.
  const pages = chapters.flatMap(({ cards }) => cards.map((card) => ({ card, cards })));
  const page = pages[index];
  const last = pages.length - 1;
  useEffect(
    () =>
      onReleased((code) => {
        // The right key gives 1 - 0 = 1, the left one 0 - 1 = -1, and any other key 0.
        const step = Number(code === codes.right) - Number(code === codes.left);
        // Keeps the index within the list: with 10 pages, a step right from 9 stays at 9. It
        // starts from `before`, because the listener outlives a turn of the page and would
        // otherwise count from an old index.
        setIndex((before) => Math.max(0, Math.min(before + step, last)));
        return step !== 0;
      }),
    [last],
  );
  if (!page) return null;
  return (
    <View style={styles.screen}>
      <View style={styles.bar}>
        <ChipButton size="SMALL" label="Anterior" disabled={index === 0} onPress={() => setIndex(index - 1)} />
        <StyledText testID="place">{`${index + 1} de ${pages.length}`}</StyledText>
        <ChipButton size="SMALL" label="Próxima" disabled={index === last} onPress={() => setIndex(index + 1)} />
      </View>
      <Page key={page.card.id} {...page} />
    </View>
  );
}

/**
 * Keyed by the card's id in `Pages`, so turning the page mounts a new one and drops its marks and
 * requests.
 */
function Page({ card, cards }: { card: ContentCard; cards: ContentCard[] }) {
  // The card as currently marked. The check for the last card still uses `card`, since a marked
  // one may be another object, not found in `cards`.
  const [marked, setMarked] = useState(card);
  const [requests, setRequests] = useState<string[]>([]);
  const ask = (request: string) => setRequests((before) => [...before, request]);
  const create = (highlight: ChapterHighlight, paragraph: Paragraph) => {
    const id = String(performance.now());
    ask('um destaque novo');
    // Stands in for what saving would add: an id, here taken from the clock, and a comment.
    const noted = ChapterHighlight.load({ ...highlight, id, comment: 'Cai na prova.' });
    setMarked(markParagraph(marked, paragraph, [noted]));
  };
  const remove = (highlight: ChapterHighlight) => {
    // Searches `marked`, because highlights made here are not in the original card. The match is
    // by identity, so a copy of a highlight finds no paragraph and removes nothing.
    const paragraph = getHighlightables(marked).find(({ highlights }) => highlights.includes(highlight));
    if (paragraph) setMarked(markParagraph(marked, paragraph, []));
  };
  return (
    <View style={styles.page} testID="page">
      <LectureCard
        card={marked}
        isLastCard={card === cards.at(-1)}
        subject={subject}
        fontScale={scale}
        maxWidthContainer={calculateContainerMaxWidth(globalThis.innerWidth)}
        onCreateHighlightRequested={create}
        onEditHighlightRequested={() => ask('o editor')}
        onEditHighlightsRequested={() => ask('a lista')}
        onHighlightDeleteRequested={remove}
      />
      {requests.length > 0 && <StyledText>{`A página pediu ${requests.join(', ')}.`}</StyledText>}
    </View>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  bar: { alignItems: 'center', flexDirection: 'row', gap: 8, justifyContent: 'center', padding: 8 },
  page: { flex: 1 },
});
