/**
 * Numbers the levels in rising order, with equal values in the object and the enum.
 */
export const homeworkPerformanceLevel = { LOW: 1, MEDIUM: 2, HIGH: 3 } as const;

export enum HomeworkPerformanceLevel {
  LOW = 1,
  MEDIUM = 2,
  HIGH = 3,
}
