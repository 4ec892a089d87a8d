import { useState } from 'react';
import { createChapterRating } from '@/actions/chapterRatings';
import { logError } from '@/common/reports/log';
import { track } from '@/common/reports/track';
import { wordCount } from '@/common/stringUtils';
import { getChapterDescriptionFromCollection } from '@/data/selectors/collections';
import { tagIdsYearName } from '@/model/tags/schoolYears';
import { isFeatureEnabled } from '@/store/features/isFeatureEnabled';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import type { ChapterProgressProps } from './ChapterProgress';

/** The teacher's opinion of a chapter. It is asked for whenever a class finishes the chapter, until it is given. */
export function useChapterRating({
  actionOrigin,
  chapterId,
  navigateToChapterRatingScene,
  syllabus,
}: ChapterProgressProps) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const { collectionId } = syllabus;
  const stored = useAppSelector((state) => state.chapterRatings[collectionId]?.[chapterId]?.[0]);
  const hasOwnScreen = useAppSelector(
    (state) => !state.user.isStudent() && isFeatureEnabled(state, 'teacher-chapter-rating'),
  );
  const [comment, setComment] = useState('');
  // What was chosen here counts until the stored rating changes.
  const storedStars = stored?.rating ?? 0;
  const [chosen, setChosen] = useState({ stars: storedStars, over: storedStars });
  const stars = chosen.over === storedStars ? chosen.stars : storedStars;

  const log = (step: string, properties = {}) => {
    const chapter = getChapterDescriptionFromCollection(getState(), { chapterId, collectionId });
    track(`Chapter rating - ${step} chapter rating`, {
      'Chapter Title': chapter?.title,
      Origin: actionOrigin,
      Subject: chapter?.subject.name,
      Syllabus: syllabus.title,
      Year: tagIdsYearName[syllabus.schoolYearId],
      chapterId,
      collectionId,
      ...properties,
      syllabusId: syllabus.id,
    });
  };
  return {
    isStored: stored !== undefined,
    /** Undefined if the sheet with the chapter's progress asks for the rating itself. */
    openScreen: hasOwnScreen ? () => navigateToChapterRatingScene?.() : undefined,
    stars,
    comment,
    setComment,
    setStars: (to: number) => setChosen({ stars: to, over: storedStars }),
    send() {
      const rating = { comment, rating: stars };
      // A rating that can't be sent is asked for again the next time.
      dispatch(createChapterRating({ chapterId, collectionId, syllabusId: syllabus.id, ...rating })).catch(logError);
      log('saved', { ...rating, comment: wordCount(comment) });
    },
    dismiss: () => log('dismissed'),
  };
}

export type ChapterRatingOfTeacher = ReturnType<typeof useChapterRating>;
