/*
 * Lays out the screen of a thread: the header with its way back, the content, and the field for a
 * new comment with its notice. The content comes in as children, while the field and the notice
 * are slots for withCommentSendBox to fill. Without them the thread can only be read. Nothing is
 * loaded here, so loading and error views can stand in the same frame.
 */
import { type ReactNode, useRef } from 'react';
import { ScrollView, type ScrollViewInstance, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { BackButton } from '@/kit/buttons/iconButtons';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import { Header } from '@/kit/headers/Header';
import { KeyboardRoom } from '@/kit/typing/KeyboardRoom';
import type { CommentSlots } from '@/ui/comments/withCommentSendBox';

interface CommentThreadProps extends CommentSlots {
  children: ReactNode;
  onBackButtonPress(): void;
  isRefreshing?: boolean;
  /** For teachers, who have several classes. */
  studentGroupShortName?: string;
}

/** The frame of the screen: the field for a new comment stays below the list, above the keyboard. */
export function CommentThread(props: CommentThreadProps) {
  // Without a name the title would end in a space, which trim takes off below.
  const { children, onBackButtonPress, isRefreshing, studentGroupShortName = '' } = props;
  const { feedbackNotification, sendCommentBox } = props;
  // Stays null while there is no sendCommentBox, since the scroll view is not mounted then.
  const writing = useRef<ScrollViewInstance>(null);
  // The header's align calls a hook, so the header must not move under a condition.
  return (
    <View style={styles.screen}>
      <Header
        align={useIsBigScreen() ? 'center' : 'left'}
        leftComponent={<BackButton color={colors.NEUTRAL_XDARK} onPress={onBackButtonPress} />}
        withBottomBorder
      >
        {`Comentários da Turma ${studentGroupShortName}`.trim()}
      </Header>
      <KeyboardRoom scrollView={writing} style={styles.room}>
        {isRefreshing && (
          <View style={styles.refreshing}>
            <BaseSpinner radius={8} />
          </View>
        )}
        <View style={styles.room}>{children}</View>
        {sendCommentBox && (
          // A long new comment scrolls in the lower half of a low screen: the comments above stay in sight.
          <ScrollView
            ref={writing}
            contentContainerStyle={styles.writing}
            keyboardShouldPersistTaps="handled"
            style={styles.half}
          >
            {sendCommentBox}
          </ScrollView>
        )}
        {feedbackNotification}
      </KeyboardRoom>
    </View>
  );
}

/**
 * The field keeps its own height up to half of its parent. In 600, a field of 200 stays at 200,
 * and one of 400 stops at 300 and scrolls. The children take the rest.
 */
const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  room: { flex: 1 },
  refreshing: { alignItems: 'center', padding: 8 },
  half: { flexGrow: 0, flexShrink: 0, maxHeight: '50%' },
  writing: {
    alignSelf: 'center',
    maxWidth: layoutConstants.NEW_CHAPTER_CONTENT_MAX_WIDTH,
    padding: 8,
    width: '100%',
  },
});
