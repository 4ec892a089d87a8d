import { useEffect, useState } from 'react';
import { fetchHelpedMes } from '@/actions/helpedMes';
import { logError } from '@/common/reports/log';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { ChapterHelpButton } from './ChapterHelpButton';
import { ChapterLecturePreviewContainer } from './ChapterLecturePreviewContainer';

interface ChapterHelpButtonContainerProps {
  /** Students mark the pages that helped them with an activity. Without an activity there are no such marks. */
  activityId?: string;
  exerciseId: string;
  chapterId: string;
  collectionId: string;
  syllabusId: string;
  onChapterHelpButtonPress?(): void;
}

/** Lets a student look into the chapter that an exercise comes from. Pages that have helped somebody are marked. */
export function ChapterHelpButtonContainer({
  activityId,
  exerciseId,
  chapterId,
  collectionId,
  syllabusId,
  onChapterHelpButtonPress,
}: ChapterHelpButtonContainerProps) {
  const dispatch = useAppDispatch();
  const navigator = useNavigator();
  const isBig = useIsBigScreen();
  const helpedMes = useAppSelector((state) => activityId && state.helpedMes[activityId]?.[exerciseId]);
  const [isOpen, setOpen] = useState(false);
  useEffect(() => {
    // If the marks don't come, nobody has to know: the pages help without them.
    if (activityId) dispatch(fetchHelpedMes(activityId)).catch(logError);
  }, [activityId, dispatch]);
  return (
    <>
      <ChapterHelpButton
        withLabel={isBig}
        onPress={() => {
          onChapterHelpButtonPress?.();
          setOpen(true);
        }}
      />
      <ChapterLecturePreviewContainer
        chapterId={chapterId}
        collectionId={collectionId}
        syllabusId={syllabusId}
        helpedMesByCardId={helpedMes || none}
        shouldShowHelpedMe={activityId !== undefined}
        visible={isOpen}
        onDismissRequest={() => setOpen(false)}
        onCardPress={(_, index) =>
          navigator.present({
            screen: 'ChapterHelp',
            props: { activityId, chapterId, exerciseId, selectedCardIndex: Math.max(0, index), syllabusId },
          })
        }
      />
    </>
  );
}

const none = {};
