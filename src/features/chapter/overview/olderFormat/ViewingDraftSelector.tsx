import { View } from 'react-native';
import { logError } from '@/common/reports/log';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getChapterFromVersionOrCollection } from '@/data/selectors/chapters';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import { SwitchSelector } from '@/kit/forms/SwitchSelector';
import { useSending } from '@/kit/useSending';
import { changeViewingDraft } from '@/offline/refreshChapter';
import { Platform } from '@/platform/Platform';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';

const modes = {
  draft: { label: 'Rascunho', color: colors.DRAFT_BROWN, inNotice: 'de rascunho' },
  published: { label: 'Publicado', color: colors.PUBLISHED_CYAN, inNotice: 'publicada' },
};

/** Shows administrators a chapter as it is being edited, or as it is published. */
export function ViewingDraftSelector(place: { chapterId: string; versionId: string }) {
  const dispatch = useAppDispatch();
  const chapter = useAppSelector((state) => getChapterFromVersionOrCollection(state, place));
  const [isLoading, send] = useSending();
  if (!chapter) return null;

  const { isDraft, id, collectionId } = chapter;
  const target = modes[isDraft ? 'published' : 'draft'];
  const change = () =>
    send(async () => {
      try {
        await dispatch(changeViewingDraft(id, collectionId));
      } catch (error) {
        logError(error);
        const text = `Não foi possível carregar a versão ${target.inNotice} deste capítulo`;
        dispatch(triggerNotification(text, 'error'));
      }
    });
  if (isLoading) {
    return (
      <View style={styles.loading}>
        <BaseSpinner color={target.color} radius={5} />
      </View>
    );
  }
  return (
    <SwitchSelector
      label={modes[isDraft ? 'draft' : 'published'].label}
      leftColor={modes.published.color}
      onValueChange={change}
      rightColor={modes.draft.color}
      scale={Platform.OS === 'ios' ? 0.7 : 1}
      value={isDraft}
    />
  );
}

const styles = styleSheet.create({ loading: { marginRight: 30 } });
