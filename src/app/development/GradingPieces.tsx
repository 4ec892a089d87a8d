/*
 * Draws the teacher's grading tools and the resulting grade with made-up students and answers,
 * inside a Provider with a store of its own. The report header appears in four states, of which
 * 'some' alone enables its two buttons, while 'saving' and 'publishing' set the busy flag of one
 * button each. StudentsSelector and Panel are small stateful wrappers: they hold what a real
 * screen would hold, pass it down as props and take changes back through callbacks. Nothing is
 * sent to a server by the handlers given here.
 */
import { useState } from 'react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { BoxColors } from '@/common/styles/colors';
import { RoundedBoxWithTitle } from '@/kit/cards/RoundedBoxWithTitle';
import { makeActivity } from '@/model/activities/fixtures';
import { appReducer } from '@/store/appReducer';
import { AnswerGrade } from '@/ui/grading/AnswerGrade';
import { AnswerGrading } from '@/ui/grading/AnswerGrading';
import { MultidirectionalStudentsSelector } from '@/ui/grading/MultidirectionalStudentsSelector';
import { ReadOnlyAnswerField } from '@/ui/grading/ReadOnlyAnswerField';
import { TeacherActivityReportHeader } from '@/ui/grading/TeacherActivityReportHeader';
import { longText, Piece } from './Piece';

const store = createStore(appReducer);
const nothing = () => {};
/**
 * The name doubles as membershipId, so the names must differ from one another. The third student
 * has longText for a name, to show how the selector copes with one that does not fit.
 */
const students = ['Ana Beatriz', 'Lia da Costa', longText].map((name) => ({ name, membershipId: name }));
/**
 * Used by the answer fields, which add a membershipId to it, and by the first AnswerGrade. The
 * picture is null, so the pieces have to draw a student without a photo.
 */
const author = { name: 'Lia da Costa', profilePictureURI: null };

/**
 * The two buttons hang on the header component as properties; they are taken out here to be used
 * as plain JSX tags.
 */
const { PublishButton, SaveButton } = TeacherActivityReportHeader;

/** The pieces with which a teacher grades an answer, and the grade as the student sees it. */
export const GradingPieces = ({ fontScale }: { fontScale: number }) => (
  <Provider store={store}>
    <Piece name="TeacherActivityReportHeader" isRow={false}>
      {(['none', 'some', 'saving', 'publishing'] as const).map((state) => (
        <TeacherActivityReportHeader
          key={state}
          canEditFeedback
          isExam={state === 'some'}
          onBackButtonPress={nothing}
          publishButton={
            <PublishButton
              disabled={state !== 'some'}
              isPublishingFeedback={state === 'publishing'}
              onPublishFeedbacks={nothing}
            />
          }
          saveButton={
            <SaveButton disabled={state !== 'some'} isSavingFeedback={state === 'saving'} onSaveFeedbacks={nothing} />
          }
        />
      ))}
    </Piece>
    <Piece name="MultidirectionalStudentsSelector" isRow={false}>
      <StudentsSelector />
    </Piece>
    <Piece name="ReadOnlyAnswerField" isRow={false}>
      {(['choice', 'text', 'photo', 'google_drive_file'] as const).map((answerKind) => (
        <ReadOnlyAnswerField
          key={answerKind}
          activityId="activity"
          answerKind={answerKind}
          answerRecordedAt={new Date(2026, 4, 12, 10)}
          exerciseId="exercise"
          initialAnswerText={answerKind === 'text' ? longText : null}
          questionId="question"
          scale={fontScale}
          showAnswerInfo
          student={{ ...author, membershipId: 'lia' }}
          studentChoice="b"
        />
      ))}
    </Piece>
    <Piece name="AnswerGrading" isRow={false}>
      <RoundedBoxWithTitle color={BoxColors.MAIN_LIGHT_BLUE}>
        <Panel place="new" />
        <Panel place="published" grade="30%" comment={longText} isPublished />
        <Panel place="points" grade="75%" maxGrade={4} />
        <Panel place="open" canChangeGrade={false} />
        <Panel place="ended" grade="50%" canChangeGrade={false} />
        <Panel place="participation" activity={makeActivity({ isGraded: false })} />
      </RoundedBoxWithTitle>
    </Piece>
    <Piece name="AnswerGrade" isRow={false}>
      <RoundedBoxWithTitle color={BoxColors.MAIN_LIGHT_BLUE}>
        <AnswerGrade
          activity={makeActivity()}
          author={author}
          fontScale={fontScale}
          initialComment={longText}
          initialSelectedGrade="75%"
          timestamp="2026-05-12T10:00:07"
        />
        <AnswerGrade activity={makeActivity()} fontScale={fontScale} />
      </RoundedBoxWithTitle>
    </Piece>
  </Provider>
);

function StudentsSelector() {
  // Must equal a membershipId in students for someone to be selected at first; here it is the
  // second of the three.
  const [id, select] = useState<string | null>('Lia da Costa');
  return (
    <MultidirectionalStudentsSelector currentStudentId={id} onSelectedStudentChange={select} students={students} />
  );
}

/**
 * Everything AnswerGrading takes becomes optional, while place is required, so that no panel goes
 * without one.
 */
type PanelProps = Partial<Parameters<typeof AnswerGrading>[0]> & { place: string; grade?: string; comment?: string };

/**
 * Plays the parent of an AnswerGrading: it remembers the last comment and grade and feeds them
 * back. The defaults describe an answer not yet graded.
 */
function Panel({ grade = '', comment = '', isPublished = false, ...props }: PanelProps) {
  // The props count on the first render alone; from then on the state decides. An empty grade
  // becomes null, so the "new" panel starts with { comment: '', grade: null, isPublished: false }.
  const [given, give] = useState({ comment, grade: grade || null, isPublished });
  // Any change turns isPublished off, since what was published is no longer what is shown. In the
  // "published" panel, a change from 30% to 50% gives { comment: longText, grade: '50%',
  // isPublished: false }.
  const keep = (comment: string, grade: string | null) => give({ comment, grade, isPublished: false });
  // State and handlers come after the spread and so override it. onFeedbackGradeChange brings just
  // the grade, which is why the comment is filled in from state; the other two hand keep the
  // comment and the grade, in that order.
  return (
    <AnswerGrading
      {...props}
      initialComment={given.comment}
      initialSelectedGrade={given.grade}
      isPublished={given.isPublished}
      onFeedbackGradeChange={(grade) => keep(given.comment, grade)}
      onFeedbackGradeSelected={keep}
      onFeedbackCommentChange={keep}
      onFeedbackCommentSaved={nothing}
    />
  );
}
