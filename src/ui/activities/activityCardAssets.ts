import assignment from '@/img/assignment.png';
import exam from '@/img/exam.png';
import homework from '@/img/homework.png';

/** 30 by 30, grey. */
export const ASSETS = { assignment, exam, homework };
