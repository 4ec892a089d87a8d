/**
 * A list of the models, for developers who look for one by its name. The app never imports this file, since that would
 * load all models at once. It imports each model from its own file.
 */
export type { Cell, Paragraph } from '@/model/records/chapter';
export type { StudyGuideReport, StudyPlan, StudyPlanActivity } from '@/model/records/materials';
export { ActivityAnswer } from './ActivityAnswer';
export { CardDivision } from './CardDivision';
export { Chapter } from './Chapter';
export { ChapterHighlight } from './ChapterHighlight';
export { Choice } from './Choice';
export { ContentBox } from './ContentBox';
export { ContentCard } from './ContentCard';
export { ExerciseV2 } from './ExerciseV2';
export { HomeworkPerformanceLevel } from './HomeworkPerformanceLevel';
export { Model } from './Model';
export { DrawingQuestion, EssayQuestion, MultipleChoiceQuestion } from './Question';
export { User } from './User';
