/*
 * Draws the page of the homework wizard that useWizard names. The wizard holds the homework being
 * made and offers two groups of functions: changes alter it, go moves between pages, leaves or
 * gives the homework. Each page gets its part of the state and the functions for its buttons, so
 * the pages don't know of each other. The usual path is questions, situation, classes, summary.
 */
import type { ReactNode } from 'react';
import { PassingShield } from '@/kit/touch/PassingShield';
import { getChosenSchedules } from '@/model/activities/wizardHomework';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { useIsOnline } from '@/store/hooks';
import { HomeworkClassroomScheduling } from './classes/HomeworkClassroomScheduling';
import { HomeworkScheduling } from './classes/HomeworkScheduling';
import { HomeworkExerciseSelection } from './questions/HomeworkExerciseSelection';
import { HomeworkIntendedSituationSelection } from './situation/HomeworkIntendedSituationSelection';
import { HomeworkSummary } from './summary/HomeworkSummary';
import { type HomeworkCreationProps, useWizard, type WizardPage } from './useWizard';

/** The wizard for homework: which questions of a chapter, where they are answered, by whom, and until when. */
export function HomeworkCreation(props: HomeworkCreationProps) {
  const isOnline = useIsOnline();
  const wizard = useWizard(props);
  // hasDates separates the two ways to schedule: by start and end dates, or by a choice for the
  // classroom. The page of the classes and the summary both follow it.
  const { classes, studentsByGroupId, homework, hasDates, changes, go } = wizard;
  // The props that go to all pages.
  const look = { primaryColor: getSyllabusColor(props.syllabus) };
  // What both pages for the classes share, so that back, continue and the choice of students work
  // alike with dates and without.
  const ofClasses = {
    ...look,
    onAssignedStudentsChange: changes.onAssignedStudentsChange,
    onBack: go.toSituation,
    onContinue: go.toSummary,
    studentGroups: classes,
    studentsByGroupId,
  };
  // Functions and not elements, so that only the current page is built. The Record type demands an
  // entry for each WizardPage, and a new page without one fails to compile. The edit buttons of
  // the summary use the same go functions as the way back, so an edited page is the ordinary one
  // and the teacher continues from there.
  const pages: Record<WizardPage, () => ReactNode> = {
    'exercise-selection': () => (
      <HomeworkExerciseSelection
        {...look}
        {...wizard.questions}
        answerKindBySelectedExerciseId={homework.answerKindByExerciseId}
        onClose={go.leave}
        onExercisesSubmit={go.confirmQuestions}
      />
    ),
    'intended-situation-selection': () => (
      <HomeworkIntendedSituationSelection
        {...look}
        intendedSituation={homework.intendedSituation}
        onBack={go.toQuestions}
        onContinue={go.confirmSituation}
        onSelectSituation={changes.onIntendedSituationSelect}
      />
    ),
    'homework-scheduling': () =>
      hasDates ? (
        <HomeworkScheduling
          {...ofClasses}
          onChangeEndDate={changes.onScheduleEndDate}
          onChangeStartDate={changes.onScheduleStartDate}
          studentGroupSchedules={homework.assignableStudentGroupSchedules}
          syllabusInterval={props.interval}
        />
      ) : (
        <HomeworkClassroomScheduling
          {...ofClasses}
          choice={homework.classroomChoice}
          onSelectStudentGroup={changes.onClassScheduleSelect}
        />
      ),
    'homework-summary': () => (
      <HomeworkSummary
        {...look}
        hasDates={hasDates}
        intendedSituation={homework.intendedSituation}
        isOnline={isOnline}
        isSubmitting={wizard.isSubmitting}
        numberOfQuestions={homework.exerciseIds.length}
        onBack={go.toClasses}
        onClose={go.leave}
        onEditIntendedSituation={go.toSituation}
        onEditQuestions={go.toQuestions}
        onEditStudentGroupSchedules={go.toClasses}
        onSave={go.give}
        studentGroupSchedules={getChosenSchedules(homework, classes, hasDates)}
        studentGroups={classes}
      />
    ),
  };
  // The entry is called as a plain function, so the page itself is the child React sees here and
  // another page replaces it. The key gives PassingShield a fresh mount at each change of page.
  // The modal stands outside the pages and so can stay open while they change.
  return (
    <>
      {pages[wizard.page]()}
      <PassingShield key={wizard.page} />
      {wizard.reportModal}
    </>
  );
}
