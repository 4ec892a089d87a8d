import { type ComponentType, type ReactNode, useCallback, useState } from 'react';
import { getCommentThreadsMetadataBySyllabusIdResourceSelector } from '@/data/selectors/commentThreads';
import { FetchedBeside } from '@/kit/gates/FetchedBeside';
import { selectCommentThread } from '@/model/comments/commentThreadUtils';
import type { TagData } from '@/model/records/tags';
import { useAppSelector } from '@/store/hooks';
import { CommentThreadBox } from './CommentThreadBox';
import { FeedbackNotification } from './FeedbackNotification';
import type { CommentOutcome } from './useCommentSending';

interface CommentSendBoxProps {
  /** What is commented on. Without it there is no field for comments. */
  commentThreadsResourceId?: string | null;
  syllabusId: string;
  studentGroupId?: string | null;
  /** Of the class. */
  studentGroupTags: readonly TagData[];
  onCommentCreated?(): void;
  shouldBeReadyToType?: boolean;
  showCommentThreadInfo?: boolean;
  /** The box only leads to the thread, where people write. */
  fakeCommentSendBoxAsCTA?: boolean;
}

/** Drawn pieces, which the component places where it likes. */
export interface CommentSlots {
  feedbackNotification?: ReactNode;
  sendCommentBox?: ReactNode;
}

/** Gives a component the field for a comment, and the notice of what became of the last one. */
export function withCommentSendBox<Props extends CommentSlots>(Component: ComponentType<Props>) {
  return function CommentSendBoxWrapper(props: Omit<Props, keyof CommentSlots> & CommentSendBoxProps) {
    const { commentThreadsResourceId: resourceId, syllabusId, studentGroupId, studentGroupTags } = props;
    const { showCommentThreadInfo = false } = props;
    const [outcome, setOutcome] = useState<CommentOutcome | null>(null);
    const threads = useAppSelector(getCommentThreadsMetadataBySyllabusIdResourceSelector(syllabusId));
    const forget = useCallback(() => setOutcome(null), []);
    const own = props as unknown as Props;
    if (!resourceId) return <Component {...own} />;

    const studentGroupTagIds = studentGroupTags.map(({ id }) => id);
    const thread = selectCommentThread(threads.data ?? [], studentGroupId, studentGroupTagIds, resourceId);
    return (
      <>
        {showCommentThreadInfo && <FetchedBeside resources={{ threads }} />}
        <Component
          {...own}
          feedbackNotification={outcome && <CreationNotice onDismiss={forget} outcome={outcome} />}
          sendCommentBox={
            <CommentThreadBox
              commentCount={showCommentThreadInfo ? thread?.totalComments : undefined}
              isButton={props.fakeCommentSendBoxAsCTA}
              onCommentCreated={props.onCommentCreated}
              onOutcome={setOutcome}
              place={{ commentThreadsResourceId: resourceId, syllabusId, studentGroupId, studentGroupTagIds }}
              shouldBeReadyToType={props.shouldBeReadyToType}
              thread={{
                syllabusId,
                commentThreadsResourceId: resourceId,
                studentGroupId: studentGroupId ?? undefined,
                studentGroupTags: [...studentGroupTags],
              }}
            />
          }
        />
      </>
    );
  };
}

/** The notice of a failure goes away once the comment has arrived after all, or its writer has given it up. */
function CreationNotice({ outcome, onDismiss }: { outcome: CommentOutcome; onDismiss(): void }) {
  const { status, tryAgain, unsentId } = outcome;
  const isOver = useAppSelector(({ unsentComments }) => unsentId !== undefined && !(unsentId in unsentComments));
  return isOver ? null : (
    <FeedbackNotification onDismissRequest={onDismiss} onTryAgainRequest={tryAgain} status={status} type="creation" />
  );
}
