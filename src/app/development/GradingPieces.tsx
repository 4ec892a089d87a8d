import { useState } from 'react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { BoxColors } from '@/common/styles/colors';
import { RoundedBoxWithTitle } from '@/kit/cards/RoundedBoxWithTitle';
import { makeActivity } from '@/model/activities/fixtures';
import { appReducer } from '@/store/appReducer';
import { AnswerGrade } from '@/ui/grading/AnswerGrade';
import { AnswerGrading } from '@/ui/grading/AnswerGrading';
import { longText, Piece } from './Piece';

const store = createStore(appReducer);
const nothing = () => {};
const author = { name: 'Lia da Costa', profilePictureURI: null };

/** What a teacher gives for an answer, and what the student reads. */
export const GradingPieces = ({ fontScale }: { fontScale: number }) => (
  <Provider store={store}>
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

type PanelProps = Partial<Parameters<typeof AnswerGrading>[0]> & { place: string; grade?: string; comment?: string };

function Panel({ grade = '', comment = '', isPublished = false, ...props }: PanelProps) {
  const [given, give] = useState({ comment, grade: grade || null, isPublished });
  const keep = (comment: string, grade: string | null) => give({ comment, grade, isPublished: false });
  return (
    <AnswerGrading
      {...props}
      initialComment={given.comment}
      initialSelectedGrade={given.grade}
      isPublished={given.isPublished}
      onFeedbackGradeSelected={keep}
      onFeedbackCommentChange={keep}
      onFeedbackCommentSaved={nothing}
    />
  );
}
