/*
 * Lays out the page for writing an answer: close and send buttons on top, a scrolling middle with
 * the text field and the attachments, and a bar for adding material at the bottom. Text,
 * attachments and sending status come from the parent, and user actions go back to it through
 * callbacks. The form itself keeps only matters of layout and whether material is being picked.
 */
import { useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import { ClosedWhileSending } from '@/kit/forms/ClosedWhileSending';
import { Header } from '@/kit/headers/Header';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { KeyboardRoom } from '@/kit/typing/KeyboardRoom';
import type { AttachmentInForm, NewAttachment } from '@/model/attachments/attachmentsReducer';
import { AttachmentBox } from '@/ui/attachments/AttachmentBox';
import { AddMaterialBar } from './AddMaterialBar';
import { PublicAnswerField } from './PublicAnswerField';

interface PublicAnswerFormProps {
  text: string;
  /**
   * Entries still loading or failed are listed as well, so that the writer can follow them, try
   * again or remove them.
   */
  entries: readonly AttachmentInForm[];
  /**
   * Offline, the send button, the attachments and the bar are disabled, but the text can still be
   * edited.
   */
  isOnline: boolean;
  /**
   * While sending, the text field is closed too, and a spinner takes the place of the send button.
   */
  isSending: boolean;
  onTextChange(text: string): void;
  onAddAttachment(data: NewAttachment): void;
  /** Opens the attachment, or tries its upload again. */
  onAttachmentPress(entry: AttachmentInForm): void;
  onRemoveAttachment(id: string): void;
  onConfirm(): void;
  /**
   * Called on a press of the close button. Any question about unsaved work is up to the parent.
   */
  onClose(): void;
}

/**
 * The field's limit is 80% of the scroll view's height: a view 600 high allows a field of 480. It
 * is measured again on each layout, so it follows a view that shrinks or grows. Before the first
 * layout there is no limit.
 */
export function PublicAnswerForm(props: PublicAnswerFormProps) {
  const { text, entries, isOnline, isSending, onTextChange, onAttachmentPress, onRemoveAttachment } = props;
  // Shared by `KeyboardRoom`, which receives the ref, and by the attachments' layout handler,
  // which scrolls to the end.
  const scrollView = useRef<ScrollViewInstance>(null);
  // The last measured height of the attachments, 0 before the first measurement. It is a ref
  // because a change of it needs no new drawing.
  const attachmentsHeight = useRef(0);
  /** The field never fills the page, or nobody could scroll the page. A longer answer scrolls inside the field. */
  const [maxHeight, setMaxHeight] = useState<number>();
  // Set by the bar for adding material. It counts as busy, so an answer can't be sent while
  // something is still being picked.
  const [isPicking, setPicking] = useState(false);
  // Attachments alone are not enough: with two files and the text '  ', trimming leaves nothing
  // and the button stays disabled. The trimming is for this check only; the text itself is not
  // changed.
  const canSend = isOnline && !!text.trim();
  return (
    <View style={styles.screen}>
      <Header
        actionsSize="large"
        bgColor={colors.TRANSPARENT}
        leftComponent={
          <CloseButton color={colors.NEUTRAL_XDARK} onPress={props.onClose} testID="component-close-button" />
        }
        rightComponent={<SendButton isBusy={isPicking || isSending} isDisabled={!canSend} onPress={props.onConfirm} />}
      />
      <KeyboardRoom scrollView={scrollView} style={styles.screen}>
        <ScrollView
          ref={scrollView}
          contentContainerStyle={styles.content}
          keyboardShouldPersistTaps="handled"
          onLayout={({ nativeEvent }) => setMaxHeight(0.8 * nativeEvent.layout.height)}
        >
          <Text accessibilityRole="header" style={styles.title}>
            Escreva sua resposta e adicione anexos se precisar
          </Text>
          <Text style={styles.label}>Sua resposta</Text>
          <ClosedWhileSending isSending={isSending}>
            <PublicAnswerField maxHeight={maxHeight} onChange={onTextChange} text={text} />
          </ClosedWhileSending>
          {entries.length > 0 && (
            <View
              onLayout={({ nativeEvent }) => {
                const { height } = nativeEvent.layout;
                // Scrolls only when a list already measured has grown. Going from 0 to 120 just
                // records the height, 120 to 180 scrolls to the new attachment, and 180 to 120,
                // after a removal, leaves the page where it is.
                if (attachmentsHeight.current > 0 && height > attachmentsHeight.current) {
                  scrollView.current?.scrollToEnd();
                }
                // Recorded after shrinking too, or the next addition would be compared with a
                // height that is no longer there.
                attachmentsHeight.current = height;
              }}
            >
              <Text style={styles.label}>Anexos adicionados</Text>
              {entries.map((entry) => (
                <AttachmentBox
                  key={entry.id}
                  attachment={entry.object}
                  hasError={entry.status === 'error'}
                  isDisabled={!isOnline || isSending}
                  isLoading={entry.status === 'loading'}
                  onPress={() => onAttachmentPress(entry)}
                  onRemove={() => onRemoveAttachment(entry.id)}
                  testID={`attachment-preview-${entry.id}`}
                />
              ))}
            </View>
          )}
        </ScrollView>
      </KeyboardRoom>
      <AddMaterialBar
        isDisabled={!isOnline || isSending}
        onAddAttachment={props.onAddAttachment}
        onPicking={setPicking}
      />
    </View>
  );
}

/**
 * Being busy comes before being disabled: the spinner has no touch target, so neither state lets a
 * press through. Both looks share the `send` box, with its minimum height and padding.
 */
const SendButton = (props: { isBusy: boolean; isDisabled: boolean; onPress(): void }) => {
  if (props.isBusy) {
    return (
      <View style={styles.send}>
        <BaseSpinner color={colors.BLUE_TWO} radius={8} />
      </View>
    );
  }
  return (
    <NativeTouchable disabled={props.isDisabled} onPress={props.onPress} testID="form-message-and-files-confirm-btn">
      <View style={[styles.send, props.isDisabled && styles.disabled]}>
        <Text style={styles.sendText}>Enviar</Text>
      </View>
    </NativeTouchable>
  );
};

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: {
    alignSelf: 'center',
    gap: 8,
    maxWidth: layoutConstants.CHAPTER_CONTENT_WIDTH,
    padding: 16,
    width: '100%',
  },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 20 },
  label: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 14, marginBottom: 8, marginTop: 16 },
  send: { justifyContent: 'center', minHeight: 30, paddingHorizontal: 16 },
  sendText: { color: colors.BLUE_TWO, fontFamily: 'Lato-Bold', fontSize: 14, textTransform: 'uppercase' },
  disabled: { opacity: 0.25 },
});
