import { memo, type ReactNode } from 'react';
import { View } from 'react-native';
import { cleanPreviousChapterAnswer } from '@/actions/answers/answers';
import { syncChapterAnswers } from '@/actions/answers/chapterAnswersSync';
import { logError } from '@/common/reports/log';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { areAnswersSharedAmongOrganizations, getTeachersAnswersResource } from '@/data/selectors/chapterAnswers';
import { chapterAnswersByExerciseIdSelector } from '@/data/selectors/exercises';
import { getFontScale } from '@/data/selectors/fontScale';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { BasicPermanentErrorComponent, BasicRetryComponent } from '@/kit/feedback/errorViews';
import { Spinner } from '@/kit/feedback/Spinner';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { KebabMenu } from '@/kit/lists/KebabMenu';
import { getAnswerSyncStatus } from '@/model/answers/chapterAnswerHelpers';
import { findMostRecentAnswer } from '@/model/answers/getAnswer';
import { getPublicAnswers, type PublicAnswer } from '@/model/answers/getPublicAnswers';
import type { User } from '@/model/models/User';
import type { AnswerWithAuthorInfo } from '@/model/records/answer';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { openAttachment } from '@/ui/attachments/openAttachment';
import { PublicAnswerCard } from './PublicAnswerCard';
import { PublicAnswerCardHeader } from './PublicAnswerCardHeader';
import { PublicAnswersList } from './PublicAnswersList';
import { FailedToSubmitMyAnswerIndicator, SubmittingMyAnswerIndicator } from './sendingIndicators';

interface PlaceOfAnswers {
  chapterId?: string;
  exerciseId: string;
}

const none: never[] = [];

/** Under an exercise of the continuing education book: the teacher's own answer, and those of other teachers. */
export const ExercisePublicAnswersContainer = memo(function ExercisePublicAnswersContainer({
  chapterId = '',
  exerciseId,
}: PlaceOfAnswers) {
  const sharedAnswers = useAppSelector((state) => getTeachersAnswersResource(state, chapterId));
  const own = useAppSelector((state) =>
    // An answer may be stored for the exercise or for its only question: the latest counts.
    findMostRecentAnswer(chapterAnswersByExerciseIdSelector(state, chapterId)[exerciseId] ?? none),
  );
  const user = useAppSelector((state) => state.user);
  const fontScale = useAppSelector(getFontScale);
  const showsSchool = useAppSelector((state) => areAnswersSharedAmongOrganizations(state, chapterId));

  const draw = (shared: readonly AnswerWithAuthorInfo[], status?: ReactNode) => (
    <>
      <PublicAnswersList
        answers={getPublicAnswers(exerciseId, own, shared, user)}
        fontScale={fontScale}
        renderAnswerCard={(answer) => (
          <AnswerCard
            answer={answer}
            chapterId={chapterId}
            fontScale={fontScale}
            owner={answer === own ? user : undefined}
            // Worked out anew at each drawing: if the school does not reply in time, the answer counts as failed.
            sending={'syncStatus' in answer ? getAnswerSyncStatus(answer) : 'synced'}
            showsSchool={showsSchool}
          />
        )}
      />
      {status && <View style={styles.status}>{status}</View>}
    </>
  );
  return (
    <ResourceDependency
      renderLoading={() => draw(none, <Spinner style={styles.white} />)}
      renderPermanentError={() => draw(none, <BasicPermanentErrorComponent />)}
      renderTransientError={({ requestRetry }) =>
        draw(none, <BasicRetryComponent performRetry={requestRetry} text="Carregar respostas compartilhadas" />)
      }
      resources={{ sharedAnswers }}
    >
      {(data) => draw(data.sharedAnswers ?? none)}
    </ResourceDependency>
  );
});

interface AnswerCardProps {
  answer: PublicAnswer;
  chapterId: string;
  fontScale: number;
  /** The reader, if the answer is their own; absent for another teacher's. */
  owner?: User;
  sending: ReturnType<typeof getAnswerSyncStatus>;
  showsSchool: boolean;
}

const AnswerCard = memo(function AnswerCard(props: AnswerCardProps) {
  const { answer, chapterId, fontScale, owner, sending, showsSchool } = props;
  const dispatch = useAppDispatch();
  const navigator = useNavigator();
  if (sending === 'syncing') return <SubmittingMyAnswerIndicator fontScale={fontScale} />;
  if (sending === 'syncError') {
    const retry = () => dispatch(syncChapterAnswers()).catch(logError);
    return <FailedToSubmitMyAnswerIndicator fontScale={fontScale} onRetry={retry} />;
  }
  const { exerciseId } = answer;
  const remove = () => dispatch(cleanPreviousChapterAnswer({ activityId: chapterId, exerciseId, questionId: null }));
  const author = 'author' in answer ? answer.author : null;
  return (
    <PublicAnswerCard
      answerText={answer.textAnswer ?? ''}
      attachments={answer.attachments}
      fontScale={fontScale}
      Header={
        <PublicAnswerCardHeader
          date={answer.recordedAt}
          fontScale={fontScale}
          memberName={owner ? owner.name : author?.fullName || 'Autoria desconhecida'}
          organizationName={showsSchool ? author?.organizationName : undefined}
          pictureURI={owner ? owner.profilePictureURI : author?.profilePictureURI}
        />
      }
      KebabMenu={
        owner && (
          <KebabMenu options={[{ key: 'delete', text: 'Excluir resposta', iconName: 'delete', onPress: remove }]} />
        )
      }
      onAttachmentPress={(attachment) => openAttachment(attachment, navigator)}
    />
  );
});

const styles = styleSheet.create({
  status: { backgroundColor: colors.NEUTRAL_LIGHTEST, marginTop: 24 },
  white: { backgroundColor: colors.NEUTRAL_LIGHTEST },
});
