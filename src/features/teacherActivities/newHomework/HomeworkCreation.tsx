import { type ReactNode, useEffect, useMemo, useState } from 'react';
import { useUnsavedForm } from '@/kit/forms/useUnsavedForm';
import { NewlyShown } from '@/kit/touch/NewlyShown';
import { useSteadyFunctions } from '@/kit/useSteadyFunctions';
import { getSchedulableClasses } from '@/model/activities/groupSchedules';
import { getChosenSchedules } from '@/model/activities/wizardHomework';
import type { Chapter } from '@/model/models/Chapter';
import type { Activity } from '@/model/records/activity';
import type { Member } from '@/model/records/people';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { JoinedSyllabus, Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import { getStudentsBySyllabusStudentGroups } from '@/model/students/studentsByClass';
import { getSyllabusColor, getSyllabusSchoolYearTag } from '@/model/syllabi/presentation';
import type { TagsById } from '@/model/tags/tagUtils';
import { useAppSelector, useFeature, useIsOnline } from '@/store/hooks';
import { HomeworkClassroomScheduling } from './classes/HomeworkClassroomScheduling';
import { HomeworkScheduling } from './classes/HomeworkScheduling';
import { createHomeworkLog } from './homeworkEvents';
import { HomeworkExerciseSelection } from './questions/HomeworkExerciseSelection';
import { HomeworkIntendedSituationSelection } from './situation/HomeworkIntendedSituationSelection';
import { HomeworkSummary } from './summary/HomeworkSummary';
import { useHomework } from './useHomework';
import { useHomeworkEnd } from './useHomeworkEnd';
import { useQuestionChoice } from './useQuestionChoice';

interface HomeworkCreationProps {
  chapter: Chapter;
  syllabus: Syllabus & Pick<JoinedSyllabus, 'mainSubject'>;
  interval: SyllabusInterval;
  studentGroupsById: Readonly<Record<string, StudentGroup>>;
  students: readonly Member[];
  tagsById: TagsById;
  /** The class for which the wizard was opened. */
  studentGroupId?: string;
  /** The draft to edit. */
  draft?: Activity;
  reusedHomework?: Activity;
  reusedHomeworkId?: string;
}

type Page = 'exercise-selection' | 'intended-situation-selection' | 'homework-scheduling' | 'homework-summary';

/** Homework of the questions of one chapter: what, where, for whom and until when. */
export function HomeworkCreation(props: HomeworkCreationProps) {
  const { chapter, syllabus, interval, studentGroupId, draft, reusedHomework, reusedHomeworkId } = props;
  const { studentGroupsById, students, tagsById } = props;
  const isOnline = useIsOnline();
  const isClassroomScheduled = useFeature('classroom-homework-scheduling');
  const authorId = useAppSelector(({ user }) => user.membershipId);
  const classes = useMemo(
    () => getSchedulableClasses(syllabus.studentGroupIds, studentGroupsById, tagsById),
    [syllabus, studentGroupsById, tagsById],
  );
  const studentsByGroupId = useMemo(() => getStudentsBySyllabusStudentGroups(students, syllabus), [students, syllabus]);

  const given = reusedHomework ?? draft;
  const { homework, latest, pristine, hasDates, updateHomework, changes } = useHomework({
    start: { authorId, chapterId: chapter.id, syllabusId: syllabus.id, given },
    classes,
    studentsByGroupId,
    studentGroupId,
    isClassroomScheduled,
  });
  const [questions, reportModal] = useQuestionChoice({ chapter, syllabus, interval, latest, updateHomework });
  const [page, goToScreen] = useState<Page>(
    homework.intendedSituation && !reusedHomework ? 'homework-scheduling' : 'exercise-selection',
  );
  const [log] = useState(() =>
    createHomeworkLog({
      chapter,
      syllabus,
      yearName: getSyllabusSchoolYearTag(syllabus, tagsById)?.name,
      isNew: !given,
      reusedHomework,
      reusedHomeworkId,
    }),
  );
  useEffect(() => log.opened(pristine), [log, pristine]);

  const end = useHomeworkEnd({
    latest,
    pristine,
    draft: reusedHomework ? undefined : draft,
    isReused: !!reusedHomework,
    interval,
    classes,
    hasDates,
    log,
    onDatesPassed: () => goToScreen('homework-scheduling'),
  });

  const go = useSteadyFunctions({
    toQuestions: () => goToScreen('exercise-selection'),
    toSituation: () => goToScreen('intended-situation-selection'),
    toClasses: () => goToScreen('homework-scheduling'),
    toSummary: () => goToScreen('homework-summary'),
    confirmQuestions() {
      if (!given || end.isChanged()) log.choseQuestions(latest.current);
      goToScreen('intended-situation-selection');
    },
    confirmSituation() {
      changes.prepareSchedules();
      goToScreen('homework-scheduling');
    },
    leave: end.leave,
    give: end.give,
  });
  const back: Record<Page, () => void> = {
    'exercise-selection': go.leave,
    'intended-situation-selection': go.toQuestions,
    'homework-scheduling': go.toSituation,
    'homework-summary': end.isSubmitting ? () => undefined : go.toClasses,
  };
  useUnsavedForm(end.isChanged(), back[page]);

  const look = { primaryColor: getSyllabusColor(syllabus) };
  const ofClasses = {
    ...look,
    onAssignedStudentsChange: changes.onAssignedStudentsChange,
    onBack: go.toSituation,
    onContinue: go.toSummary,
    studentGroups: classes,
    studentsByGroupId,
  };
  const pages: Record<Page, () => ReactNode> = {
    'exercise-selection': () => (
      <HomeworkExerciseSelection
        {...look}
        {...questions}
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
          syllabusInterval={interval}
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
        isSubmitting={end.isSubmitting}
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
  return (
    <>
      <NewlyShown key={page}>{pages[page]()}</NewlyShown>
      {reportModal}
    </>
  );
}
