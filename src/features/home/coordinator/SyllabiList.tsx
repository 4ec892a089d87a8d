import { groupBy } from 'es-toolkit';
import { memo, type ReactNode, useMemo, useState } from 'react';
import { FlatList, ScrollView, Text, View } from 'react-native';
import { getFirstPart } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { idExtractor } from '@/common/utils';
import { BasicCard } from '@/kit/cards/BasicCard';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { createEndedInLast60DaysFilter } from '@/model/activities/sections';
import type { Activity } from '@/model/records/activity';
import type { ChapterSummary } from '@/model/records/studentGroup';
import type { JoinedSyllabus } from '@/model/records/syllabus';
import { ActivityHistory } from './ActivityHistory';
import type { IntervalProps } from './IntervalTab';
import { PlanningSummary } from './PlanningSummary';

export type SyllabusWithClasses = JoinedSyllabus & { color: string };
type Summaries = Readonly<Record<string, ChapterSummary>>;

interface SyllabiListProps extends IntervalProps {
  syllabi: SyllabusWithClasses[];
  homeworksById: Record<string, Activity>;
  /** Keyed by syllabus id, then by chapter id. */
  summariesBySyllabusId: Readonly<Partial<Record<string, Summaries>>>;
}

const noHomeworks: Activity[] = [];
const noSummaries: Summaries = {};

export function SyllabiList({ navigator, interval, syllabi, homeworksById, summariesBySyllabusId }: SyllabiListProps) {
  const [filterRecent] = useState(createEndedInLast60DaysFilter);
  const homeworksBySyllabusId = useMemo(
    (): Partial<Record<string, Activity[]>> => groupBy(filterRecent(homeworksById), ({ syllabusId }) => syllabusId),
    [filterRecent, homeworksById],
  );
  return (
    <FlatList
      data={[...syllabi].sort((one, other) => one.title.localeCompare(other.title))}
      keyExtractor={idExtractor}
      showsVerticalScrollIndicator={false}
      initialNumToRender={4}
      renderItem={({ item }) => (
        <SyllabusBlock
          navigator={navigator}
          interval={interval}
          syllabus={item}
          homeworks={homeworksBySyllabusId[item.id] ?? noHomeworks}
          summaries={summariesBySyllabusId[item.id] ?? noSummaries}
        />
      )}
    />
  );
}

interface SyllabusBlockProps extends IntervalProps {
  syllabus: SyllabusWithClasses;
  /** Ended in the last 60 days. */
  homeworks: Activity[];
  /** Keyed by chapter id. */
  summaries: Summaries;
}

const SyllabusBlock = memo(function SyllabusBlock({
  navigator,
  interval,
  syllabus,
  homeworks,
  summaries,
}: SyllabusBlockProps) {
  const isBig = useIsBigScreen();
  const renderCard = (screen: 'PlanningOverview' | 'SyllabusHomeworkIndex', content: ReactNode) => (
    <View style={isBig ? styles.half : styles.narrow}>
      <BasicCard
        containerStyles={styles.card}
        onPress={() => navigator.present({ screen, props: { syllabusId: syllabus.id } })}
      >
        {content}
      </BasicCard>
    </View>
  );
  const cards = (
    <>
      {renderCard(
        'PlanningOverview',
        <PlanningSummary interval={interval} syllabus={syllabus} summaries={summaries} />,
      )}
      {renderCard('SyllabusHomeworkIndex', <ActivityHistory syllabus={syllabus} homeworks={homeworks} />)}
    </>
  );
  const teachers = syllabus.teachers.filter(({ isDeleted, roles }) => roles.includes('teacher') && !isDeleted);
  return (
    <View style={styles.block}>
      <View style={styles.header} testID="not-teacher-header">
        <Text style={[styles.title, { color: syllabus.color }]}>{syllabus.title}</Text>
        <Text numberOfLines={1} style={styles.teachers}>
          {teachers.map(({ name }) => getFirstPart(name)).join(', ')}
        </Text>
      </View>
      {isBig ? (
        <View style={styles.cards}>{cards}</View>
      ) : (
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.cards}>
          {cards}
        </ScrollView>
      )}
    </View>
  );
});

const styles = styleSheet.create({
  block: { alignSelf: 'center', maxWidth: '100%', width: layoutConstants.CONTENT_WIDTH },
  header: { marginBottom: 10, marginHorizontal: 16, marginTop: 16 },
  title: { fontFamily: 'Lato-Bold', fontSize: 18 },
  teachers: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  cards: { flexDirection: 'row', paddingHorizontal: 16 },
  card: { flexGrow: 1, marginRight: 8, marginVertical: 2, minHeight: 250 },
  half: { flex: 1 },
  narrow: { width: 330 },
});
