import { type ReactNode, useRef } from 'react';
import { ScrollView, type ScrollViewInstance, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { CenteredGrid, Context as GridContext } from '@/kit/layout/CenteredGrid';
import { KeyboardRoom } from '@/kit/typing/KeyboardRoom';
import type { Attachment } from '@/model/records/attachment';
import { AttachmentBox } from '../attachments/AttachmentBox';
import { ActivityHeader } from './ActivityHeader';
import { HTMLRenderer } from './HTMLRenderer';

const grid = { contentMaxWidth: layoutConstants.CHAPTER_CONTENT_WIDTH };

interface PageProps {
  header: ReactNode;
  /** Floats below the header, so that it covers none of its buttons. */
  notice?: ReactNode;
  children: ReactNode;
}

/** The page of an assignment: its header over a column that scrolls. */
function Page({ header, notice, children }: PageProps) {
  const scrollView = useRef<ScrollViewInstance>(null);
  return (
    <View style={styles.page}>
      {header}
      <KeyboardRoom scrollView={scrollView} style={styles.room}>
        <ScrollView ref={scrollView} keyboardShouldPersistTaps="handled">
          <GridContext value={grid}>
            <CenteredGrid style={styles.body}>{children}</CenteredGrid>
          </GridContext>
        </ScrollView>
        {notice}
      </KeyboardRoom>
    </View>
  );
}

/** `content` is HTML. */
const Instructions = ({ content }: { content: string }) => <HTMLRenderer content={content} useNativeRenderer={false} />;

interface AttachmentListProps {
  /** What the teacher has attached. */
  assignmentAttachments?: readonly Attachment[] | null;
  onAttachmentPress(attachment: Attachment): void;
}

const AttachmentList = ({ assignmentAttachments, onAttachmentPress }: AttachmentListProps) =>
  assignmentAttachments?.map((attachment, index) => (
    <AttachmentBox
      // biome-ignore lint/suspicious/noArrayIndexKey: the same file may be attached twice
      key={index}
      attachment={attachment}
      last={index === assignmentAttachments.length - 1}
      onPress={() => onAttachmentPress(attachment)}
    />
  ));

const Separator = () => <View style={styles.separator} />;

interface HeaderProps {
  assignmentTitle?: string | null;
  assignmentTypeLabel: string;
  enableSubmitButton?: boolean;
  onExitRequested?(): void;
  /** Without it there is no button to hand in. */
  onSubmit?(): void;
  shouldShowActivityNewInterface?: boolean;
}

const Header = ({ assignmentTitle, assignmentTypeLabel, onExitRequested, ...submission }: HeaderProps) => (
  <ActivityHeader {...submission} onExitButtonPress={onExitRequested}>
    <Text maxFontSizeMultiplier={1.3} numberOfLines={1} style={styles.title}>
      <Text style={styles.type}>{assignmentTitle ? `${assignmentTypeLabel}:` : assignmentTypeLabel}</Text>{' '}
      {assignmentTitle}
    </Text>
  </ActivityHeader>
);

export const StudentAssignment = Object.assign(Page, { AttachmentList, Header, Instructions, Separator });

const styles = styleSheet.create({
  page: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  room: { flex: 1 },
  body: { paddingVertical: 20 },
  separator: { borderBottomColor: colors.NEUTRAL_LIGHT, borderBottomWidth: 2, marginVertical: 24 },
  title: { color: colors.NEUTRAL_XXDARK, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 17 },
  type: { fontFamily: 'Lato-Bold' },
});
