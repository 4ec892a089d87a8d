import { View } from 'react-native';
import { colors, StudyGuideColors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { StudyPlanActivityChrome } from '@/features/studyGuide/activities/StudyPlanActivityChrome';
import { CreatingStudyPlanAnimation } from '@/features/studyGuide/CreatingStudyPlanAnimation';
import { EmptyStudyGuide } from '@/features/studyGuide/EmptyStudyGuide';
import { CompletedActivityAnimation } from '@/features/studyGuide/plan/CompletedActivityAnimation';
import { StudyPlanActivityCard } from '@/features/studyGuide/plan/StudyPlanActivityCard';
import { StudyPlanEmptyDay } from '@/features/studyGuide/plan/StudyPlanEmptyDay';
import { TrainingSummaries } from '@/features/studyGuide/plan/TrainingSummaries';
import { WeekDayHeader } from '@/features/studyGuide/plan/WeekDayHeader';
import { MetricsBox } from '@/features/studyGuide/report/MetricsBox';
import { StudiedChapter } from '@/features/studyGuide/report/StudiedChapter';
import type { ActivityKind } from '@/model/studyGuide/joinWeek';
import { longText, Piece } from './Piece';

const nothing = () => {};
const step = { syllabusName: 'Ciências 6º ano', whereItLeads: 'Ir para a lista de vídeos' };
const makeStep = (kind: ActivityKind, isMarkedAsDone: boolean) => ({ kind, isMarkedAsDone });
const [basic, extra] = [makeStep('basic', true), makeStep('complementary', true)];
const chapter = { chapterId: 'c', syllabusId: 's', title: `[Ciências 6º ano] Cap. 01 - ${longText}` };

/** What a student sees of a week and of the plan for it. */
export const StudyGuidePieces = () => (
  <>
    <Piece isRow={false} name="WeekDayHeader">
      <WeekDayHeader
        color={StudyGuideColors.PURPLE}
        count={1}
        isExpanded={false}
        isFinished
        name="Segunda"
        onToggle={nothing}
      />
      <WeekDayHeader
        color={StudyGuideColors.PINK}
        count={3}
        isExpanded
        isFinished={false}
        name="Terça"
        onToggle={nothing}
      />
    </Piece>
    <Piece isRow={false} name="StudyPlanActivityCard">
      {[true, false].map((isMarkedAsDone) => (
        <StudyPlanActivityCard
          key={String(isMarkedAsDone)}
          {...step}
          chapterName={isMarkedAsDone ? 'Cap. 01 - Água' : longText}
          color={isMarkedAsDone ? StudyGuideColors.ORANGE : StudyGuideColors.BLUE}
          isMarkedAsDone={isMarkedAsDone}
          onPress={nothing}
          onTitlePress={nothing}
          secondaryTitle="Vídeo"
        />
      ))}
    </Piece>
    <Piece isRow={false} name="StudyPlanEmptyDay">
      <StudyPlanEmptyDay />
    </Piece>
    <Piece isRow={false} name="TrainingSummaries">
      <TrainingSummaries activities={[basic, makeStep('basic', false), extra, extra]} />
      <TrainingSummaries activities={[basic]} />
      <TrainingSummaries activities={[extra]} />
    </Piece>
    <Piece isRow={false} name="MetricsBox, StudiedChapter">
      <View style={styles.report}>
        <View style={styles.metrics}>
          <MetricsBox
            before={{ level: 'low', value: 0 }}
            icon="calendar-check"
            metric="Participação"
            now={{ level: 'high', value: 1 }}
          />
          <MetricsBox icon="pencil" metric="Desempenho" now={{ level: null, value: null }} />
        </View>
        <StudiedChapter
          chapter={{
            ...chapter,
            deliveryRate: 0.8,
            deliveryRateLevel: 'high',
            gradeAverage: 0.65,
            gradeLevel: 'medium',
          }}
        />
        <StudiedChapter chapter={chapter} />
      </View>
    </Piece>
    <Piece isRow={false} name="StudyPlanActivityChrome">
      {[true, false].map((isMarkAsDoneUpdateInProgress) => (
        <StudyPlanActivityChrome
          key={String(isMarkAsDoneUpdateInProgress)}
          isMarkAsDoneButtonDisabled={false}
          isMarkAsDoneUpdateInProgress={isMarkAsDoneUpdateInProgress}
          onClose={nothing}
          onMarkAsDone={nothing}
          title={longText}
        >
          {null}
        </StudyPlanActivityChrome>
      ))}
    </Piece>
    <Piece isRow={false} name="EmptyStudyGuide">
      <EmptyStudyGuide onClose={nothing} />
    </Piece>
    <Piece isRow={false} name="CreatingStudyPlanAnimation">
      <CreatingStudyPlanAnimation name="Ruan" />
    </Piece>
    <Piece isRow={false} name="CompletedActivityAnimation">
      <CompletedActivityAnimation activityKind="basic" onClose={nothing} />
      <CompletedActivityAnimation activityKind="complementary" onClose={nothing} />
    </Piece>
  </>
);

const styles = styleSheet.create({
  report: { backgroundColor: colors.NEUTRAL_DARKEST, padding: 16 },
  metrics: { flexDirection: 'row' },
});
