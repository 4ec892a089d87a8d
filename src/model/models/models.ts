/** A list of the models, to find one by its name. The app imports each from its own file, and so loads no others. */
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
