import { answers, localActivityAnswers } from './activityAnswers';
import { awaitedChapterAnswers } from './awaitedChapterAnswers';
import { chapterAnswers } from './chapterAnswers';
import { answerSubmissionStatuses } from './submissionStatuses';

export const answerSlices = {
  answers,
  localActivityAnswers,
  chapterAnswers,
  awaitedChapterAnswers,
  answerSubmissionStatuses,
};
