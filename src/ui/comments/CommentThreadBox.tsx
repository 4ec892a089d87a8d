import { useContext } from 'react';
import { View } from 'react-native';
import type { ScreenProps } from '@/app/screensConfig';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { CommentThreadContext } from './CommentThreadContext';
import { CommentThreadInfoButton } from './CommentThreadInfoButton';
import { SendCommentBox, SendCommentBoxAsButton } from './SendCommentBox';
import { type CommentSending, useCommentSending } from './useCommentSending';

interface CommentThreadBoxProps extends CommentSending {
  /** With 0 or without it there is no link to the thread. */
  commentCount?: number;
  /** The box only leads to the thread, where people write. */
  isButton?: boolean;
  shouldBeReadyToType?: boolean;
  /** Where the whole thread can be read. */
  thread: ScreenProps<'CommentThread'>;
}

/** Stands under what can be commented on. The typed text lives here: a letter redraws nothing else. */
export function CommentThreadBox({
  commentCount,
  isButton,
  shouldBeReadyToType,
  thread,
  ...sending
}: CommentThreadBoxProps) {
  const { readOnly } = useContext(CommentThreadContext);
  const isBig = useIsBigScreen();
  const navigator = useNavigator();
  const open = (more?: { shouldBeReadyToType: boolean }) =>
    navigator.push({ screen: 'CommentThread', props: { ...thread, ...more } });
  return (
    <View style={styles.box}>
      {!readOnly && isBig && <Separator />}
      {!!commentCount && (
        <CommentThreadInfoButton commentCount={commentCount} onCommentThreadInfoPress={() => open()} />
      )}
      {!readOnly &&
        (isButton ? (
          <SendCommentBoxAsButton onPress={() => open({ shouldBeReadyToType: true })} />
        ) : (
          <CommentField {...sending} shouldBeReadyToType={shouldBeReadyToType} />
        ))}
    </View>
  );
}

function CommentField({ shouldBeReadyToType, ...sending }: CommentSending & { shouldBeReadyToType?: boolean }) {
  const { text, isSending, change, send } = useCommentSending(sending);
  return (
    <SendCommentBox
      canSubmit={text.trim().length > 3}
      commentText={text}
      isSubmitting={isSending}
      onSendCommentPress={send}
      setCommentText={change}
      shouldBeReadyToType={shouldBeReadyToType}
    />
  );
}

export const Separator = () => <View style={styles.separator} />;

const styles = styleSheet.create({
  box: { gap: 8 },
  separator: { alignSelf: 'center', backgroundColor: colors.NEUTRAL_MEDIUM, height: 1, width: '96%' },
});
