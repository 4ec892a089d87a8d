import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { isAndroid } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { BackButton, RefreshButton } from '@/kit/buttons/iconButtons';
import { getTopPadding } from '@/kit/headers/getTopPadding';
import { ChapterInfoLine } from './ChapterInfoLine';
import type { CoverHeaderProps } from './CoverHeaderProps';
import { HeaderChips } from './HeaderChips';
import { HeaderPicture } from './HeaderPicture';
import { SmallCard } from './SmallCard';

/** The header over the tabs of a cover, with its buttons. Touches beside the buttons reach the page below. */
export function ExpandedSmallHeader(props: CoverHeaderProps) {
  const { chapter, canViewBnccSkills, chapterProgress, onChapterRefreshButtonPress, onClose } = props;
  const top = isAndroid() ? Math.max(30, getTopPadding()) : getTopPadding();
  const topics = chapter.termsAndConcepts.length;
  const skills = canViewBnccSkills ? chapter.bnccSkillIds.length : 0;
  return (
    <View pointerEvents="box-none" style={{ paddingTop: top }}>
      <HeaderPicture uri={chapter.thumbnail} />
      <View pointerEvents="box-none" style={styles.column}>
        <ChapterInfoLine {...props} />
        <Text accessibilityRole="header" numberOfLines={6} style={styles.title}>
          {chapter.title}
        </Text>
        <View pointerEvents="box-none" style={styles.actions}>
          {chapterProgress}
          <HeaderChips {...props} />
        </View>
        {(topics > 0 || skills > 0) && (
          <View pointerEvents="box-none" style={styles.cards}>
            {topics > 0 && (
              <View style={[styles.slot, skills > 0 && styles.half]}>
                <SmallCard
                  color={colors.BLUE_TWO}
                  iconName="book"
                  onPress={props.openTopics}
                  title={`Principais tópicos (${topics})`}
                />
              </View>
            )}
            {skills > 0 && (
              <View style={[styles.slot, topics > 0 && styles.half]}>
                <SmallCard
                  color={colors.DARK_PINK}
                  iconName="lightbulb-on"
                  isAwaited={props.areSkillsAwaited}
                  onPress={props.openBnccSkills}
                  title={`Habilidades BNCC (${skills})`}
                />
              </View>
            )}
          </View>
        )}
      </View>
      <View style={[styles.corner, { left: 0, top }]}>
        <BackButton color={colors.NEUTRAL_LIGHTEST} onPress={onClose} size={22} testID="close-button" />
      </View>
      {onChapterRefreshButtonPress && (
        <View style={[styles.corner, { right: 0, top }]}>
          <RefreshButton
            color={colors.NEUTRAL_LIGHTEST}
            onPress={onChapterRefreshButtonPress}
            size={17}
            testID="refresh-btn"
          />
        </View>
      )}
    </View>
  );
}

const styles = styleSheet.create({
  column: {
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 400,
    paddingBottom: 32,
    paddingHorizontal: 14,
  },
  title: {
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Bold',
    fontSize: 18,
    lineHeight: 22,
    pointerEvents: 'none',
    textAlign: 'center',
  },
  actions: { alignItems: 'center', gap: 16, marginVertical: 16, width: '100%' },
  cards: { flexDirection: 'row', gap: 4, justifyContent: 'center', width: '100%' },
  slot: { flex: 1, maxWidth: 227 },
  half: { maxWidth: 163 },
  corner: { alignItems: 'center', height: 48, justifyContent: 'center', position: 'absolute', width: 48 },
});
