import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { BackButton, RefreshButton } from '@/kit/buttons/iconButtons';
import { ThumbImage } from '@/kit/media/ThumbImage';
import { ChapterInfoLine } from './ChapterInfoLine';
import type { CoverHeaderProps } from './CoverHeaderProps';
import { HeaderChips } from './HeaderChips';
import { HeaderPicture } from './HeaderPicture';
import { BnccSkillsListCardContainer, ListCard } from './ListCard';

/** The same as `ExpandedSmallHeader`, for the wide window of a Chromebook. */
export function ExpandedBigHeader(props: CoverHeaderProps) {
  const { chapter, canViewBnccSkills, chapterProgress, onChapterRefreshButtonPress, onClose } = props;
  const { id, bnccSkillIds, termsAndConcepts, thumbnail, title } = chapter;
  const hasLists = termsAndConcepts.length + bnccSkillIds.length > 0;
  return (
    <View pointerEvents="box-none">
      <HeaderPicture uri={thumbnail} />
      <View pointerEvents="box-none" style={styles.row}>
        {!!thumbnail && (
          <View pointerEvents="none">
            <ThumbImage height={270} style={styles.thumbnail} uri={thumbnail} width={270} />
          </View>
        )}
        <View pointerEvents="box-none" style={styles.column}>
          <View pointerEvents="box-none" style={styles.top}>
            <ChapterInfoLine {...props} isBig />
            <View pointerEvents="box-none" style={styles.actions}>
              {onChapterRefreshButtonPress && (
                <RefreshButton
                  color={colors.NEUTRAL_LIGHTEST}
                  onPress={onChapterRefreshButtonPress}
                  size={16}
                  testID="refresh-btn"
                />
              )}
              {chapterProgress}
              <HeaderChips {...props} isBig />
            </View>
          </View>
          <Text accessibilityRole="header" numberOfLines={2} style={[styles.title, hasLists && styles.overLists]}>
            {title}
          </Text>
          <View pointerEvents="box-none" style={styles.cards}>
            {termsAndConcepts.length > 0 && (
              <ListCard
                color={colors.BLUE_TWO}
                iconName="book"
                items={termsAndConcepts}
                onPress={props.openTopics}
                title="Principais tópicos"
              />
            )}
            {canViewBnccSkills && (
              <BnccSkillsListCardContainer
                bnccSkillIds={bnccSkillIds}
                chapterId={id}
                color={colors.DARK_PINK}
                iconName="lightbulb-on"
                onPress={props.openBnccSkills}
                testID="bncc-card"
                title="Habilidades BNCC"
              />
            )}
          </View>
        </View>
      </View>
      <View style={styles.back}>
        <BackButton color={colors.NEUTRAL_LIGHTEST} onPress={onClose} size={20} testID="close-button" />
      </View>
    </View>
  );
}

const styles = styleSheet.create({
  row: { columnGap: 24, flexDirection: 'row', paddingHorizontal: 104, paddingVertical: 50 },
  thumbnail: { borderRadius: 5 },
  column: { flex: 1, justifyContent: 'center' },
  top: { columnGap: 16, flexDirection: 'row' },
  actions: {
    alignItems: 'center',
    columnGap: 16,
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    rowGap: 8,
  },
  title: {
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Bold',
    fontSize: 24,
    lineHeight: 29,
    pointerEvents: 'none',
  },
  overLists: { flexGrow: 1 },
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  back: { left: 8, position: 'absolute', top: 10 },
});
