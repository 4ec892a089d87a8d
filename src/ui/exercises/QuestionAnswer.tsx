import { useContext } from 'react';
import { View } from 'react-native';
import { invariant } from '@/common/invariant';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { AnswerField } from '../answers/AnswerField';
import { BoxTypeContext } from '../cells/BoxTypeContext';
import type { QuestionProps } from './ReadOnlyQuestion';

interface QuestionAnswerProps extends QuestionProps {
  maxGrade?: number | null;
  setEditingMode: (isEditing: boolean) => void;
}

/** The field for the answer to a question without choices. */
export function QuestionAnswer({ question: { questionId }, onPhotoPress, ...props }: QuestionAnswerProps) {
  const { mainColor, lightColor } = useContext(BoxTypeContext);
  const { activityId, chapterId } = props;
  invariant(chapterId || activityId, 'either chapterId or activityId is provided');
  const { accessedFrom, canEditAnswer, exercise, maxGrade, onActivityReport, scale, setEditingMode, student } = props;
  return (
    <View style={sheet.get(scale).field}>
      <AnswerField
        {...{ accessedFrom, canEditAnswer, exercise, maxGrade, onActivityReport, scale, setEditingMode, student }}
        activityId={activityId}
        chapterId={chapterId}
        failedPhotoUploads={props.failedPhotoUploads?.[questionId]}
        lightColor={lightColor}
        mainColor={mainColor}
        onPhotoPress={onPhotoPress && (() => onPhotoPress(questionId))}
        questionId={questionId}
      />
    </View>
  );
}

const sheet = ScalableStyleSheet.create({ field: { margin: 8 } });
