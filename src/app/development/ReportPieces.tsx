import { useState } from 'react';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { colors } from '@/common/styles/colors';
import { StudentActivityReport } from '@/features/studentActivities/report/StudentActivityReport';
import { StudentAssignmentReport } from '@/features/studentActivities/report/StudentAssignmentReport';
import { ParticipationStatusTag } from '@/features/teacherReports/report/ParticipationStatusTag';
import { ReportActionBar } from '@/features/teacherReports/report/ReportActionBar';
import homeworkEvaluation from '@/img/homeworkEvaluation.png';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { Confetti } from '@/kit/feedback/Confetti';
import { BasicRetryComponent } from '@/kit/feedback/errorViews';
import { makeActivity, makeAnswer, makeExercise } from '@/model/activities/fixtures';
import { getStudentGrades } from '@/model/activities/studentGrades';
import type { Activity } from '@/model/records/activity';
import type { ExerciseAnswerFeedback } from '@/model/records/answer';
import { appReducer } from '@/store/appReducer';
import { EndActivityModal, IntendedSituationChangedModal } from '@/ui/activities/HomeworkModals';
import { ExplanationModal } from '@/ui/reports/ExplanationModal';
import { HomeworkResults } from '@/ui/reports/HomeworkResults';
import { ReportHeader } from '@/ui/reports/ReportHeader';
import { longText, Piece } from './Piece';

const store = createStore(appReducer);
const nothing = () => {};
const dates = { startDate: new Date(2026, 4, 4, 8), endDate: new Date(2026, 4, 8, 18) };
const exercises = [makeExercise('one', 'MultipleChoice'), makeExercise('two', 'Essay', 'Essay')];
const feedback = {
  homeworkId: 'activity',
  studentId: 'ana',
  exerciseId: 'two',
  questionId: 'two-1',
  comment: longText,
  grade: '75%',
  published: true,
  needsSync: false,
  isSyncing: false,
} satisfies ExerciseAnswerFeedback;
const answers = {
  one: [makeAnswer('one', { questionId: 'one-1', choiceId: 'b' })],
  two: [makeAnswer('two', { textAnswer: 'Um terço' })],
  0: [makeAnswer('0', { textAnswer: 'Um filtro de garrafa' })],
};

const closed = { ...dates, accessConfiguration: 'full_access', gradableQuestionCount: 3 } as const;
const activities: Record<string, Partial<Activity>> = {
  'nota máxima': { gradedQuestionCount: 3, studentHomeworkGradeSum: 3 },
  'em parte': { gradedQuestionCount: 2, title: longText },
  'prova com pontos': {
    type: 'exam',
    gradedQuestionCount: 3,
    studentHomeworkGradeSum: 2.25,
    pointsByQuestionId: { 'one-1': 5, 'two-1': 3, 'two-2': 2 },
  },
  participação: { isGraded: false },
  trabalho: { type: 'assignment', assignmentType: 'research' },
};

const read = (activity: Activity, isActivitySubmitted = true) => {
  const { maxGrade, grade, getQuestions, shouldShowStudentGrades } = getStudentGrades({
    activity,
    answers,
    feedbacks: [feedback],
    isActivitySubmitted,
  });
  return { maxGrade, grade, shouldShowStudentGrades, questions: getQuestions(exercises) };
};

/** The pieces that show how activities went. */
export function ReportPieces() {
  const [open, setOpen] = useState<'confetti' | 'explanation' | 'end' | 'changed' | null>(null);
  const toggle = (name: typeof open) => setOpen(open === name ? null : name);
  return (
    <>
      <Piece name="Confetti" isRow={false}>
        <View style={{ height: 320 }}>
          <ChipButton label="1500 pedaços" onPress={() => toggle('confetti')} />
          {open === 'confetti' && <Confetti pieceCount={1500} />}
        </View>
      </Piece>
      <Piece name="ExplanationModal">
        <ChipButton label="Acerto das questões" onPress={() => toggle('explanation')} />
        <ExplanationModal onHide={() => setOpen(null)} title="Acerto das questões" visible={open === 'explanation'}>
          {longText}
        </ExplanationModal>
      </Piece>
      <Piece name="HomeworkModals">
        <ChipButton label="Encerrar atividade?" onPress={() => toggle('end')} />
        <ChipButton label="Agora é para casa" onPress={() => toggle('changed')} />
        <EndActivityModal
          color={colors.BLUE_TWO}
          endActivity={nothing}
          isEnding={false}
          onHide={() => setOpen(null)}
          visible={open === 'end'}
        />
        <IntendedSituationChangedModal
          color={colors.BLUE_TWO}
          endDate={dates.endDate}
          onHide={() => setOpen(null)}
          visible={open === 'changed'}
        />
      </Piece>
      <Piece name="ParticipationStatusTag">
        {(['hasnt_started', 'has_started', 'delivered', 'forced_delivery', 'not_delivered'] as const).map((status) => (
          <ParticipationStatusTag key={status} participationStatus={status} />
        ))}
      </Piece>
      <Piece name="ReportActionBar" isRow={false}>
        <Provider store={store}>
          <ReportActionBar color={colors.BLUE_TWO} onEditDatesPress={nothing} onEndPress={nothing} />
          <ReportActionBar color={colors.VANTEL_PURPLE} onEditDatesPress={nothing} />
        </Provider>
      </Piece>
      <Piece name="ReportHeader" isRow={false}>
        <ReportHeader
          {...dates}
          activityGradingStatus="fully_graded"
          activityLifeCycleStatus="closed"
          color={colors.BLUE_TWO}
          homeworkResultsBoxes={[{ image: homeworkEvaluation, title: 'Nota média', value: '7,5/10,0' }]}
          title={longText}
        />
        <ReportHeader {...dates} color={colors.VANTEL_PURPLE} title="Frações" />
      </Piece>
      <Piece name="HomeworkResults" isRow={false}>
        {['estudante', 'não entregou', 'professor'].map((reader) => {
          const activity = makeActivity({ ...closed, ...activities['prova com pontos'] });
          const { grade, maxGrade, ...report } = read(activity, reader !== 'não entregou');
          return (
            <View key={reader} style={{ height: 560 }}>
              <HomeworkResults
                {...report}
                color={colors.BLUE_TWO}
                defaultTitle="Frações"
                gradedAnswersCount={3}
                hasSubmitted={reader === 'estudante'}
                homework={activity}
                isCoordinatorOrTeacherView={reader === 'professor'}
                isDisplayingGradeAsPoints
                onClose={nothing}
                onExercisePress={nothing}
                studentHomeworkGrade={grade}
                studentHomeworkMaxGrade={maxGrade}
                studentName="Lia da Costa"
              />
            </View>
          );
        })}
      </Piece>
      {Object.entries(activities).map(([name, fields]) => {
        const activity = makeActivity({ ...closed, ...fields });
        const { grade, maxGrade, questions } = read(activity);
        return (
          <Piece key={name} name={`StudentActivityReport, ${name}`} isRow={false}>
            <View style={{ height: 720 }}>
              <StudentActivityReport
                activity={activity}
                activityMaxGrade={maxGrade}
                isActivityDelivered
                onClose={nothing}
                onExercisePress={nothing}
                percentualGrade={grade === null ? null : grade / (maxGrade ?? 1)}
                placeholder={<BasicRetryComponent performRetry={nothing} />}
                questions={name === 'em parte' ? null : questions}
              />
            </View>
          </Piece>
        );
      })}
      <Piece name="StudentAssignmentReport" isRow={false}>
        {['sem correção', 'com comentário'].map((state) => (
          <View key={state} style={{ height: 640 }}>
            <StudentAssignmentReport
              activity={makeActivity({ ...closed, ...activities.trabalho })}
              color={colors.BLUE_TWO}
              feedback={state === 'com comentário' ? feedback : undefined}
              hasAnswer
              onClose={nothing}
              onSeeActivityPress={nothing}
              studentName="Lia da Costa"
            />
          </View>
        ))}
      </Piece>
    </>
  );
}
