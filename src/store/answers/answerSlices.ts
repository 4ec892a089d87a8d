import { answers, localActivityAnswers } from './activityAnswers';
import { chapterAnswers } from './chapterAnswers';
import { answerSubmissionStatuses } from './submissionStatuses';

export const answerSlices = { answers, localActivityAnswers, chapterAnswers, answerSubmissionStatuses };
