/*
 * Draws a screen with a header and a scrolling list of chapter cards, one for each published
 * chapter, sorted by title. Nothing is stored here: the chapters and both actions come in as
 * props, a press on a card hands its whole chapter back to the caller, and the back button calls
 * the caller's close handler. On big screens a card puts its cover beside the texts instead of
 * above them.
 */
import { sortBy } from 'es-toolkit';
import { FlatList, Image, Text, View } from 'react-native';
import { makeSortable } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { idExtractor } from '@/common/utils';
import { BackButton } from '@/kit/buttons/iconButtons';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { Header } from '@/kit/headers/Header';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { ChapterDescription } from '@/model/records/chapter';

interface ContinuingEducationProps {
  /**
   * May hold unpublished chapters, in whatever order. Filtering makes a new array before the sort,
   * so the caller's array stays as it was.
   */
  chapterDescriptions: readonly ChapterDescription[];
  onChapterPress(chapter: ChapterDescription): void;
  onClosePress(): void;
}

export const ContinuingEducation = ({
  chapterDescriptions,
  onChapterPress,
  onClosePress,
}: ContinuingEducationProps) => (
  <View style={styles.screen}>
    <Header leftComponent={<BackButton color={colors.NEUTRAL_XDARK} onPress={onClosePress} />}>
      Formação continuada
    </Header>
    <FlatList
      contentContainerStyle={styles.list}
      data={sortBy(
        chapterDescriptions.filter(({ published }) => published),
        [({ title }) => makeSortable(title)],
      )}
      ItemSeparatorComponent={ChapterSeparator}
      keyExtractor={idExtractor}
      renderItem={({ item }) => <ChapterCard chapterDescription={item} onPress={() => onChapterPress(item)} />}
    />
  </View>
);

/**
 * Defined outside the list so that it is the same component at each render. Made inline it would
 * be a new type every time, and React would mount the separators anew.
 */
const ChapterSeparator = () => <View style={styles.separator} />;

interface ChapterCardProps {
  chapterDescription: ChapterDescription;
  onPress(): void;
}

/**
 * A null thumbnail becomes undefined, and the cover still keeps its place as a plain block,
 * because its size and background come from the styles. The double negation turns an empty
 * description into false, which renders nothing; a bare string may not stand outside a Text.
 */
function ChapterCard({ chapterDescription: { description, thumbnail, title }, onPress }: ChapterCardProps) {
  const isBig = useIsBigScreen();
  return (
    <NativeTouchable onPress={onPress}>
      <View style={[styles.card, isBig && styles.bigCard]}>
        <Image source={{ uri: thumbnail ?? undefined }} style={[styles.cover, isBig && styles.bigCover]} />
        <View style={styles.texts}>
          <Text style={styles.title}>{title}</Text>
          {!!description && <Text style={styles.description}>{description}</Text>}
        </View>
      </View>
    </NativeTouchable>
  );
}

/**
 * bigCover comes after cover in the style array, so its 240 by 165 replaces the full width and the
 * height of 90, while background and radius stay. The flexShrink of texts lets long titles wrap
 * beside the cover instead of running out of the row.
 */
const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  list: { alignSelf: 'center', maxWidth: layoutConstants.CONTENT_WIDTH, width: '100%' },
  separator: { backgroundColor: colors.NEUTRAL_LIGHT, height: 1 },
  card: { gap: 16, padding: 16 },
  bigCard: { flexDirection: 'row' },
  cover: { backgroundColor: colors.NEUTRAL_XLIGHT, borderRadius: 4, height: 90, width: '100%' },
  bigCover: { height: 165, width: 240 },
  texts: { flexShrink: 1, gap: 4 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  description: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
});
