import { useEffect, useRef, useState } from 'react';
import { eventBus, type Hearing } from '@/common/eventBus';
import { wordCount } from '@/common/stringUtils';
import { useLatest } from '@/kit/useLatest';
import { CHAPTER_EVENTS, KAHOOT_EVENTS } from '@/model/chapters/chapterEvents';
import { getLectureViewEventProperties } from '@/model/chapters/lectureViewEvent';
import { DRAWING_QUESTION_EVENTS, EXERCISE_EVENTS } from '@/model/exercises/exerciseEvents';
import { createReadingLog, type Reading, type ReadingLog } from './createReadingLog';

/** Sends analytics events about the pages that are seen, and about what readers do with boxes, answers and pictures. */
export function useReadingLog(reading: Reading): ReadingLog {
  const latest = useLatest(reading);
  const [log] = useState(() => createReadingLog(() => latest.current));
  const { chapter, syllabus, pageIndex } = reading;

  const seen = useRef<number>(undefined);
  const isKnown = Boolean(syllabus && chapter.subject);
  useEffect(() => {
    if (!isKnown || seen.current === pageIndex) return;
    if (seen.current === undefined) log.viewChapter();
    else log.viewPage();
    seen.current = pageIndex;
  }, [isKnown, pageIndex, log]);

  // This also logs what readers do with a picture of these pages while it is open on a screen above this one.
  useEffect(() => eventBus.subscribeAll(hear(log, () => latest.current.chapter.id)), [log, latest]);
  return log;
}

const hear = ({ log, logToBoth, setOrigin }: ReadingLog, getChapterId: () => string): Hearing => ({
  'lecture.view': (event) => setOrigin(getLectureViewEventProperties(event)),
  'collapsable.content': ({ toggleStatus, boxName }) => {
    if (toggleStatus.opening) log('Lecture Card - Expanded Content', 'page', { 'Box name': boxName });
  },
  'expanded.image': ({ expanded }) => {
    if (expanded) log('Lecture Card - Expanded Image', 'page');
  },
  'save.image': () => log('Save Image - Lecture Card', 'picture'),
  'answer.exercise': (answer) =>
    logToBoth(EXERCISE_EVENTS.Answered, 'lesson', {
      'Exercise Id': answer.exerciseId,
      'Question Id': answer.questionId,
      'Choice Id': answer.choiceId,
      'Is Compound': answer.isCompound,
      'Text Answer Word Count': wordCount(answer.textAnswer),
      'Accessed From': answer.accessedFrom,
      'Answer Kind': answer.answerKind,
    }),
  'drawingQuestion.startAnswer': ({ actionLabelForLogs, exerciseId, questionId }) =>
    log(DRAWING_QUESTION_EVENTS.AnswerStartedOnChapter, 'lesson', {
      Action: actionLabelForLogs,
      'Chapter Id': getChapterId(),
      'Exercise Id': exerciseId,
      'Question Id': questionId,
    }),
  'bonusExescises.open': () => logToBoth(CHAPTER_EVENTS.BonusViewed, 'view'),
  'teacherTip.open': (content) => logToBoth(CHAPTER_EVENTS.ChapterShowTeacherTip, 'view', { content: String(content) }),
  'extraActivity.open': (title) =>
    logToBoth(CHAPTER_EVENTS.ChapterExtraActivityBox, 'view', { 'Activity Title': title }),
  'teacherExclusiveKahootCell.click': ({ kahootTitle, kahootUrl }) =>
    logToBoth(KAHOOT_EVENTS.TeacherExclusiveKahootCellClicked, 'pageFrom', {
      'Kahoot Title': kahootTitle,
      'Kahoot Url': kahootUrl,
    }),
});
