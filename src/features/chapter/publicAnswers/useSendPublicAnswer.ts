/*
 * Takes an answer from the press on send to the closed form. It waits for photos, shares Drive
 * files and then saves, and any of these waits may end the attempt with nothing saved. Since the
 * teacher can change the attachments meanwhile, they are read through a ref at the moment they are
 * needed.
 */
import { markChapterAnswerAsFinal, saveChapterAnswer } from '@/actions/answers/answers';
import { track } from '@/common/reports/track';
import { getChapterFromVersionOrCollection } from '@/data/selectors/chapters';
import { useIsOpen } from '@/kit/useIsOpen';
import { useLatest } from '@/kit/useLatest';
import { useSending } from '@/kit/useSending';
import type { AttachmentInForm } from '@/model/attachments/attachmentsReducer';
import { getAttachmentObject, isSuccessfulAttachment } from '@/model/attachments/attachmentUtils';
import { continuingEducationCollectionId } from '@/model/chapters/collections';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { saveNow } from '@/store/persistence/saveNow';
import { useDriveSharing } from '@/ui/attachments/useDriveSharing';
import { usePhotosUnderWay } from '@/ui/attachments/usePhotosUnderWay';

export interface PublicAnswerPlace {
  chapterId: string;
  exerciseId: string;
  /**
   * Used only to look up the chapter for the report; the answer is saved without it.
   */
  versionId?: string;
}

const answered = {
  Mixpanel: 'Continuing Education - Answer Chapter Exercise',
  Intercom: 'Answered continuing education chapter exercise',
};

/** Keeps a teacher's answer on the device, which sends it, and closes the form. */
export function useSendPublicAnswer(place: PublicAnswerPlace, text: string, entries: readonly AttachmentInForm[]) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [isSending, startSending] = useSending();
  const share = useDriveSharing();
  const havePhotosArrived = usePhotosUnderWay(entries);
  const latest = useLatest(entries);
  // Leaves out entries that are still loading or have failed.
  const getAttachments = () => latest.current.filter(isSuccessfulAttachment).map(getAttachmentObject);
  /** Whether the form is still open: an answer that the teacher has given up is not saved. */
  const isOpen = useIsOpen();

  const send = () =>
    startSending(async ({ close }) => {
      // On false the form stays open, so the writer can deal with the photo.
      if (!(await havePhotosArrived())) return;
      const driveFiles = getAttachments().filter((one) => one.type === 'googleDriveFile');
      if (!(await share(driveFiles))) return;
      // Checked after the last wait before saving, as the form may have gone during any of them.
      if (!isOpen.current) return;

      const { chapterId, exerciseId, versionId } = place;
      const question = { activityId: chapterId, exerciseId, questionId: null };
      // Read again, because a file may have been removed while sharing was under way.
      const attachments = getAttachments();
      dispatch(saveChapterAnswer({ ...question, photoURIs: [], textAnswer: text, attachments }));
      // Follows the saving, since it marks the answer just stored for this question.
      dispatch(markChapterAnswerAsFinal(question));
      // Saved before the form closes: whoever sees it close may put the phone away.
      await dispatch(saveNow);
      const chapter = getChapterFromVersionOrCollection(getState(), {
        chapterId,
        versionId,
        collectionId: continuingEducationCollectionId,
      });
      // Without the chapter only the report is skipped; the answer is already saved and the form
      // still closes.
      if (chapter) {
        track(answered, {
          'Chapter Title': chapter.title,
          'Exercise ID': exerciseId,
          'Number of Attachments': attachments.length,
        });
      }
      close();
    });
  return { isSending, send };
}
