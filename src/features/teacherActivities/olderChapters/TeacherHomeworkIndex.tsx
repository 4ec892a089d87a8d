import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useMemo } from 'react';
import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { idExtractor } from '@/common/utils';
import { getTagsResource } from '@/data/selectors/tags';
import { EmptyScreenContent } from '@/kit/feedback/EmptyScreenContent';
import { ScrollViewWithSVP } from '@/kit/headers/ScrollViewWithSVP';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import { FlatListWithSVP } from '@/kit/lists/FlatListWithSVP';
import { type EnabledActivityActions, getCardPress } from '@/model/activities/cardActions';
import { getHomeworkClassLabel, sortChapterHomework } from '@/model/activities/chapterHomework';
import { getDefaultTitleFromChapter } from '@/model/activities/labels';
import type { Activity } from '@/model/records/activity';
import { getSyllabusChapterNumber } from '@/model/syllabi/chapterPlans';
import { useAppSelector } from '@/store/hooks';
import { SyllabusHomeworkCard } from '@/ui/activities/SyllabusHomeworkCard';
import type { BodyProps } from '@/ui/BodiesContext';

type TeacherHomeworkIndexProps = BodyProps['teacher-chapter-homework'] & {
  actions: EnabledActivityActions;
  /** All homework of the syllabus. Homework about several chapters has no `chapterId`. */
  homeworks: (Activity & { chapterId?: string })[];
  isRefreshing: boolean;
  onRefresh(): void;
};

const news =
  'Novidade: envie a todo momento comentários individuais nas respostas de questões dissertativas e dê notas quando a atividade estiver encerrada';
const noQuestions = 'Você não pode criar atividades porque este capítulo ainda não tem questões disponíveis';

export function TeacherHomeworkIndex({
  actions,
  chapter,
  homeworks,
  isRefreshing,
  onRefresh,
  primaryColor,
  scrollableViewProps,
  secondaryColor,
  syllabus,
}: TeacherHomeworkIndexProps) {
  const reader = useAppSelector(({ user }) => user);
  const tagsById = useAppSelector((state) => getTagsResource(state).data) ?? {};
  const sorted = useMemo(
    () => sortChapterHomework(homeworks.filter(({ chapterId }) => chapterId === chapter.id)),
    [homeworks, chapter],
  );
  const hasQuestions = chapter.availableExercises().length > 0;
  if (!hasQuestions || sorted.length === 0) {
    return (
      <ScrollViewWithSVP contentContainerStyle={{ flexGrow: 1 }} scrollableViewProps={scrollableViewProps}>
        <EmptyScreenContent icon={<MaterialIcons name="event-available" />}>
          {hasQuestions ? 'As atividades que você criar vão aparecer aqui' : noQuestions}
        </EmptyScreenContent>
      </ScrollViewWithSVP>
    );
  }
  const card = {
    chapterNumber: getSyllabusChapterNumber(syllabus, chapter.id),
    chapterTitle: chapter.title,
    homeworkFallbackTitle: getDefaultTitleFromChapter({ chapter }),
    primaryColor,
    secondaryColor,
  };
  return (
    <FlatListWithSVP
      contentContainerStyle={styles.content}
      data={sorted}
      keyExtractor={idExtractor}
      ListHeaderComponent={
        <CenteredGrid>
          <Text style={styles.news}>{news}</Text>
        </CenteredGrid>
      }
      renderItem={({ item: homework }: { item: Activity }) => (
        <CenteredGrid style={styles.row}>
          <SyllabusHomeworkCard
            {...card}
            homework={homework}
            onPress={
              getCardPress(homework, reader)
                ? () => actions.onHomeworkCardPress(homework, 'Aba de atividades')
                : undefined
            }
            studentGroupLabel={getHomeworkClassLabel(homework, tagsById)}
            testID={`homework-card-${homework.id}`}
          />
        </CenteredGrid>
      )}
      showsVerticalScrollIndicator={false}
      onRefresh={onRefresh}
      refreshing={isRefreshing}
      scrollableViewProps={scrollableViewProps}
    />
  );
}

const styles = styleSheet.create({
  content: { paddingTop: 16 },
  news: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16, marginBottom: 16 },
  row: { marginBottom: 16 },
});
