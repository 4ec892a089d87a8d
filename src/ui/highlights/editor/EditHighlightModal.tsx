import { colors } from '@/common/styles/colors';
import { BottomModal } from '@/kit/modals/BottomModal';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { HighlightEditor, type HighlightEditorProps } from './HighlightEditor';

interface EditHighlightModalProps extends Omit<HighlightEditorProps, 'highlight' | 'isOnScreen'> {
  visible: boolean;
  /** As it was when the editing began. */
  highlight?: ChapterHighlight;
  onHide: () => void;
}

/** Tags, note and readers of one's own highlight. However it is left, it is saved. */
export const EditHighlightModal = ({ visible, highlight, onHide, ...editor }: EditHighlightModalProps) => (
  <BottomModal
    keyboardAware
    backgroundColor={colors.NEUTRAL_XXLIGHT}
    onDismissRequest={editor.onClose}
    onHide={onHide}
    visible={visible}
  >
    {highlight && <HighlightEditor {...editor} key={highlight.id} highlight={highlight} isOnScreen={visible} />}
  </BottomModal>
);
EditHighlightModal.displayName = 'EditHighlightModal';
