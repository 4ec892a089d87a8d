/*
 * Shows a subject's chapters as a numbered list under a header whose selector is turned off. It
 * fetches and keeps nothing: the chapters come in ready to show, and going back or opening one is
 * reported through the callbacks.
 */
import { FlatList, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { BackButton } from '@/kit/buttons/iconButtons';
import { ChapterCard, type PlannedDescription } from '@/ui/chapters/card/ChapterCard';
import { ChooseSyllabusHeader } from '@/ui/syllabi/ChooseSyllabusHeader';

interface SubjectOverviewProps {
  title: string;
  color?: string;
  /**
   * The order counts: a card's number is its place in this list, from 1. The ids serve as list
   * keys, so each may occur only once.
   */
  chapters: PlannedDescription[];
  onBackButtonPress(): void;
  onChapterCardSelected(chapterId: string): void;
}

/** The state of a chapter that nobody has planned or begun. */
const untouched = {
  isActive: false,
  isFinished: false,
  isStarted: false,
  isDelayed: false,
  published: true,
  numberOfActivities: 0,
  numberOfExtraContents: 0,
  duration: undefined,
  chapterSummary: undefined,
  checkedInGroupIds: undefined,
  checkedOutGroupIds: undefined,
};

/**
 * `ChapterCard` expects planning data too, which these chapters lack, so `untouched` fills those
 * fields and only the description and position vary. The first chapter, at index 0, gets position
 * 1.
 */
export const SubjectOverview = ({
  title,
  color,
  chapters,
  onBackButtonPress,
  onChapterCardSelected,
}: SubjectOverviewProps) => (
  <View style={styles.screen}>
    <ChooseSyllabusHeader
      color={color}
      disableSelector
      leftIcon={<BackButton color={colors.NEUTRAL_LIGHTEST} onPress={onBackButtonPress} />}
      text={title}
    />
    <FlatList
      contentContainerStyle={styles.content}
      data={chapters}
      ItemSeparatorComponent={Line}
      keyExtractor={({ id }) => id}
      renderItem={({ item, index }) => (
        <ChapterCard
          cardContentHeight={100}
          chapterData={{ ...untouched, chapterDescription: item, chapterPosition: index + 1 }}
          chapterTextColor={colors.NEUTRAL_XDARK}
          fullyClickable
          onOpenChapter={() => onChapterCardSelected(item.id)}
          showThumbnail
        />
      )}
    />
  </View>
);

/**
 * Defined outside the component so that its identity stays the same between renders; an inline one
 * would make the list remount its separators.
 */
const Line = () => <View style={styles.line} />;

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: {
    alignSelf: 'center',
    maxWidth: layoutConstants.NEW_NAVIGATION_MAX_WIDTH,
    paddingHorizontal: 15,
    width: '100%',
  },
  line: { backgroundColor: colors.NEUTRAL_LIGHT, height: 1 },
});
