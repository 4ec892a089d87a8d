import { answers, localActivityAnswers } from './activityAnswers';
import { awaitedAnswers } from './awaitedAnswers';
import { chapterAnswers } from './chapterAnswers';
import { answerSubmissionStatuses } from './submissionStatuses';

export const answerSlices = {
  answers,
  localActivityAnswers,
  chapterAnswers,
  awaitedAnswers,
  answerSubmissionStatuses,
};
