import assignment from '@/img/assignment.png';
import exam from '@/img/exam.png';
import homework from '@/img/homework.png';

/** Grey icons, 30 by 30 points. */
export const ASSETS = { assignment, exam, homework };
