import { hasComment } from '@/model/highlights/describeHighlight';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import * as alerts from '@/platform/alerts';

interface Deletion<Highlight> {
  highlight: Highlight;
  onDeletionConfirmed: (highlight: Highlight) => void;
}

/** Asks first only where a note would be lost: hashtags are soon written again. */
export function confirmDeleteIfHighlightHasContent<Highlight extends Pick<ChapterHighlight, 'comment'>>({
  highlight,
  onDeletionConfirmed,
}: Deletion<Highlight>) {
  const remove = () => onDeletionConfirmed(highlight);
  if (!hasComment(highlight)) return remove();
  alerts.show('Tem certeza que deseja excluir?', '', [
    { text: 'Cancelar', style: 'cancel' },
    { text: 'Excluir', style: 'destructive', onPress: remove },
  ]);
}
