import { useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, View } from 'react-native';
import { createChapterRating } from '@/actions/chapterRatings';
import type { EventFacts } from '@/common/reports/EventLogger';
import { logError } from '@/common/reports/log';
import { track } from '@/common/reports/track';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { GenericErrorPage } from '@/kit/feedback/GenericErrorPage';
import { OfflineView } from '@/kit/feedback/OfflineView';
import { Spinner } from '@/kit/feedback/Spinner';
import { useUnsavedForm } from '@/kit/forms/useUnsavedForm';
import type { ScreenNavigator } from '@/kit/navigation';
import { KeyboardRoom } from '@/kit/typing/KeyboardRoom';
import { useSending } from '@/kit/useSending';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { SegmentContextProvider } from '@/ui/syllabi/SegmentContextProvider';
import { PaleHeader } from '../PaleHeader';
import { ChapterRatingConfirmationModal } from './ChapterRatingConfirmationModal';
import { ChapterRatingForm, type Opinion } from './ChapterRatingForm';
import { ChapterRatingSuccess } from './ChapterRatingSuccess';

interface ChapterRatingSceneProps {
  navigator: ScreenNavigator;
  chapterId: string;
  collectionId: string;
  syllabusId: string;
  basicChapterRatingEventProps?: EventFacts;
}

/** Teachers and coordinators tell what they think of a chapter. Nothing is kept of what they do not send. */
export function ChapterRatingScene(props: ChapterRatingSceneProps) {
  const { navigator, chapterId, collectionId, syllabusId, basicChapterRatingEventProps } = props;
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [isSending, startSending] = useSending();
  const [opinion, setOpinion] = useState<Opinion>({ likes: [], dislikes: [], comment: '' });
  const [isLeaving, setLeaving] = useState(false);
  const [status, setStatus] = useState<'default' | 'offline' | 'success' | 'error'>(() =>
    getState().connectionStatus.isOnline ? 'default' : 'offline',
  );
  const scrollView = useRef<ScrollViewInstance>(null);

  const has = {
    HasLikes: opinion.likes.length > 0,
    HasDislikes: opinion.dislikes.length > 0,
    HasComment: opinion.comment !== '',
  };
  const hasAnyFieldFilled = Object.values(has).includes(true);
  const log = (event: 'Saved' | 'Failed' | 'Abandoned') =>
    track(`ChapterRating ${event}`, { ...basicChapterRatingEventProps, ...has });

  const send = () =>
    startSending(async () => {
      try {
        await dispatch(createChapterRating({ chapterId, collectionId, syllabusId, ...opinion }));
        log('Saved');
        setStatus('success');
      } catch (error) {
        logError(error);
        log('Failed');
        // A second failure gives the form back, where the opinion can still be changed.
        setStatus(status === 'error' ? 'default' : 'error');
        setLeaving(false);
      }
    });
  const close = () => {
    if (hasAnyFieldFilled && status === 'default') setLeaving(true);
    else navigator.pop();
  };
  const leave = () => {
    log('Abandoned');
    navigator.pop();
  };
  useUnsavedForm(hasAnyFieldFilled && status !== 'success', close);

  const bodies = {
    default: () => (
      <ChapterRatingForm
        hasAnyFieldFilled={hasAnyFieldFilled}
        isSending={isSending}
        onChange={(changed) => setOpinion((current) => ({ ...current, ...changed }))}
        onSend={send}
        opinion={opinion}
      />
    ),
    offline: () => <OfflineView />,
    success: () => <ChapterRatingSuccess onPressCloseChapterRating={close} />,
    error: () => (isSending ? <Spinner /> : <GenericErrorPage onRetry={send} />),
  };
  return (
    <View style={styles.screen}>
      <PaleHeader
        leftIcon={<CloseButton color={colors.NEUTRAL_XXDARK} onPress={close} />}
        title="Avaliação do capítulo"
      />
      <KeyboardRoom scrollView={scrollView} style={styles.screen}>
        <ScrollView
          ref={scrollView}
          contentContainerStyle={styles.content}
          keyboardShouldPersistTaps="handled"
          style={status === 'success' && styles.pale}
        >
          <SegmentContextProvider fromChapterAndCollectionIds={{ chapterId, collectionId }}>
            {bodies[status]()}
          </SegmentContextProvider>
        </ScrollView>
      </KeyboardRoom>
      <ChapterRatingConfirmationModal
        onCancel={() => setLeaving(false)}
        onExit={leave}
        visible={isLeaving && status === 'default'}
      />
    </View>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: { flexGrow: 1 },
  pale: { backgroundColor: colors.BUTTON_BLUE_LIGHTEST },
});
