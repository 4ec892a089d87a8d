import Ionicons from '@expo/vector-icons/Ionicons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { memo, type ReactElement } from 'react';
import { Text, View } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { ChapterTabKey } from '@/model/chapters/chapterTabs';
import type { SuggestionLabel } from '@/model/syllabi/suggestions';
import { ChapterCard, type ChapterRow } from '@/ui/chapters/card/ChapterCard';
import { SchoolYearSuggestionLabel } from '../SuggestionLabel';

/** What can be done on the cards of a plan. People who may not plan can only open a chapter. */
export interface PlanningCardActions {
  onOpenChapter(chapterId: string, tab?: ChapterTabKey): void;
  onChooseDuration?(chapter: ChapterRow): void;
  onRemoveChapter?(chapter: ChapterRow): void;
}

interface PlanningChapterCardProps {
  chapterData: ChapterRow;
  label: SuggestionLabel | null;
  actions: PlanningCardActions;
  showHomeworksAndExtraContents: boolean;
}

export const PlanningChapterCard = memo(function PlanningChapterCard({
  chapterData,
  label,
  actions: { onOpenChapter, onChooseDuration, onRemoveChapter },
  showHomeworksAndExtraContents,
}: PlanningChapterCardProps) {
  const { chapterDescription, isDelayed, isFinished, isStarted, published } = chapterData;
  const { id, title } = chapterDescription;
  const open = (tab?: ChapterTabKey) => onOpenChapter(id, tab);
  const barColor = isFinished ? colors.GREEN : isStarted ? colors.BLUE : colors.NEUTRAL_MEDIUM;
  return (
    <View style={styles.row} testID="plan-card">
      <View style={[styles.bar, { backgroundColor: barColor }]} />
      <View style={styles.card}>
        <ChapterCard
          cardContentHeight={140}
          chapterData={chapterData}
          chapterExtraInformation={
            <Duration chapterData={chapterData} onPress={onChooseDuration && (() => onChooseDuration(chapterData))} />
          }
          chapterStatus={
            isDelayed && (
              <Text>
                {' - '}
                <Text style={styles.delayed}>Atrasado</Text>
              </Text>
            )
          }
          footerRightComponent={
            <View style={styles.buttons}>
              {onRemoveChapter && (
                <CardButton
                  accessibilityLabel={`Remover ${title}`}
                  icon={<MaterialIcons color={colors.BLUE_TWO} name="delete" size={18} />}
                  onPress={() => onRemoveChapter(chapterData)}
                  text="REMOVER"
                />
              )}
              {published ? (
                <CardButton
                  accessibilityLabel={`Ver ${title}`}
                  icon={<Ionicons color={colors.BLUE_TWO} name="eye" size={18} />}
                  onPress={() => open()}
                  testID={`chapter-card-${id}-open-button`}
                  text="VER"
                />
              ) : (
                <Text style={styles.unpublished}>Não publicado</Text>
              )}
            </View>
          }
          headerRightComponent={label && <SchoolYearSuggestionLabel {...label} />}
          onOpenChapter={open}
          showFooter
          showHomeworksAndExtraContents={showHomeworksAndExtraContents}
          showThematicUnitAndSubject
        />
      </View>
    </View>
  );
});

function Duration({ chapterData: { duration }, onPress }: { chapterData: ChapterRow; onPress?: () => void }) {
  const color = duration ? colors.NEUTRAL_XDARK : colors.RED;
  const text = typeof duration === 'number' ? `${duration} ${pluralize(duration, 'AULA')}` : '? AULAS';
  if (!onPress) return <Text style={[styles.duration, { color }]}>{text}</Text>;
  return (
    <View style={styles.choice}>
      <NativeTouchable accessibilityHint="Muda o número de aulas" onPress={onPress}>
        <View style={styles.choiceTexts}>
          <Text style={[styles.duration, { color }]}>{text}</Text>
          <Ionicons color={color} name="caret-down" size={14} />
        </View>
      </NativeTouchable>
    </View>
  );
}

interface CardButtonProps {
  accessibilityLabel: string;
  icon: ReactElement;
  onPress(): void;
  testID?: string;
  text: string;
}

const CardButton = ({ icon, text, ...touch }: CardButtonProps) => (
  <NativeTouchable {...touch}>
    <View style={styles.button}>
      {icon}
      <Text style={styles.buttonText}>{text}</Text>
    </View>
  </NativeTouchable>
);

const styles = styleSheet.create({
  row: { backgroundColor: colors.NEUTRAL_LIGHTEST, flexDirection: 'row' },
  bar: { width: 6 },
  card: { flex: 1, paddingHorizontal: 16 },
  delayed: { color: colors.STRONG_RED },
  duration: { fontFamily: 'Lato-Bold', fontSize: 14 },
  choice: { alignItems: 'flex-start' },
  /** As high as a fingertip, and no higher: a long press on the rest of the card picks it up. */
  choiceTexts: { alignItems: 'center', flexDirection: 'row', gap: 6, minHeight: 44, paddingRight: 16 },
  buttons: {
    alignItems: 'center',
    columnGap: 20,
    flexDirection: 'row',
    flexShrink: 1,
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    marginLeft: 'auto',
  },
  button: { alignItems: 'center', flexDirection: 'row', gap: 6 },
  buttonText: { color: colors.BLUE_TWO, fontFamily: 'Lato-Bold', fontSize: 14 },
  unpublished: { color: colors.NEUTRAL_DARK, fontFamily: 'Lato-Bold', fontSize: 14 },
});
