import { isNotNil } from 'es-toolkit';
import { type ComponentProps, useEffect, useLayoutEffect, useState } from 'react';
import { getHomeworksResourceSelector } from '@/data/selectors/homeworks';
import { getStudentsResource } from '@/data/selectors/members';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getSyllabusWithSubjectsResourceSelector } from '@/data/selectors/syllabus';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { getTagsResource } from '@/data/selectors/tags';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import { FetchedBeside } from '@/kit/gates/FetchedBeside';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { checkedResource } from '@/kit/gates/resourceSpecs';
import type { ScreenNavigator } from '@/kit/navigation';
import type { Chapter } from '@/model/models/Chapter';
import type { Activity } from '@/model/records/activity';
import { holdChapter } from '@/offline/chapterFiles';
import { useAppSelector } from '@/store/hooks';
import { ChapterExerciseContext } from '@/ui/chapters/ChapterExerciseContext';
import { ChapterOfSyllabus } from '@/ui/chapters/loading/ChapterOfSyllabus';
import { CurrentStudentGroupContext } from '@/ui/studentGroups/CurrentStudentGroupContext';
import { HomeworkCreation } from './HomeworkCreation';

interface HomeworkCreationSceneProps {
  navigator: ScreenNavigator;
  chapterId: string;
  syllabusId: string;
  /** The id of a draft to edit. */
  homeworkId?: string;
  /** The class for which the wizard is opened. */
  studentGroupId?: string;
  /** Homework to start from. With it `homeworkId` doesn't count. */
  reusedHomework?: Activity;
  reusedHomeworkId?: string;
}

type Loaded = Omit<ComponentProps<typeof HomeworkCreation>, keyof HomeworkCreationSceneProps>;

/**
 * Where a teacher makes homework of the questions of one chapter. Once open, it stays open, even if a list that is
 * fetched meanwhile no longer holds the syllabus.
 */
export function HomeworkCreationScene(props: HomeworkCreationSceneProps) {
  const { navigator, chapterId, syllabusId } = props;
  const [loaded, setLoaded] = useState<Loaded | null>(null);
  if (loaded) return <OpenedWizard {...props} loaded={loaded} />;
  return (
    <ChapterOfSyllabus chapterId={chapterId} navigator={navigator} syllabusId={syllabusId}>
      {(chapter) => <WizardData {...props} chapter={chapter} onLoad={setLoaded} />}
    </ChapterOfSyllabus>
  );
}

interface WizardDataProps extends HomeworkCreationSceneProps {
  chapter: Chapter;
  onLoad(loaded: Loaded): void;
}

/** Fetches what the wizard needs. It waits for the list of homework only if there is a draft to edit. */
function WizardData({ navigator, chapter, syllabusId, homeworkId, onLoad }: WizardDataProps) {
  const interval = useAppSelector(getSelectedSyllabusInterval);
  const syllabus = useAppSelector(getSyllabusWithSubjectsResourceSelector(syllabusId));
  const homeworks = useAppSelector((state) => interval && getHomeworksResourceSelector(interval)(state));
  const resources = {
    studentGroupsById: useAppSelector(getOrganizationStudentGroupsResource),
    students: useAppSelector(getStudentsResource),
    syllabus: checkedResource(syllabus, isNotNil),
    tagsById: useAppSelector(getTagsResource),
  };
  if (!interval) return <EscapablePermanentErrorComponent buttonType="back" onEscape={() => navigator.pop()} />;
  return (
    <ResourceDependency leave="back" resources={{ ...resources, drafts: homeworkId ? [homeworks] : [] }}>
      {({ studentGroupsById, students, syllabus: found, tagsById }) => {
        const draft = homeworkId ? homeworks?.data?.[homeworkId] : undefined;
        return (
          <Ready
            onReady={() => onLoad({ chapter, draft, interval, studentGroupsById, students, syllabus: found, tagsById })}
          />
        );
      }}
    </ResourceDependency>
  );
}

function Ready({ onReady }: { onReady(): void }) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: once
  useLayoutEffect(onReady, []);
  return null;
}

function OpenedWizard({ loaded, ...props }: HomeworkCreationSceneProps & { loaded: Loaded }) {
  const { id, collectionId } = loaded.chapter;
  useEffect(() => holdChapter({ id, collectionId }), [id, collectionId]);
  const homeworks = useAppSelector(getHomeworksResourceSelector(loaded.interval));
  const newest = {
    studentGroupsById: useAppSelector((state) => getOrganizationStudentGroupsResource(state).data),
    students: useAppSelector((state) => getStudentsResource(state).data),
  };
  return (
    <CurrentStudentGroupContext value={props.studentGroupId ?? null}>
      <FetchedBeside resources={{ homeworks }} />
      <ChapterExerciseContext chapter={loaded.chapter} syllabus={loaded.syllabus}>
        {() => (
          <HomeworkCreation
            {...props}
            {...loaded}
            studentGroupsById={newest.studentGroupsById ?? loaded.studentGroupsById}
            students={newest.students ?? loaded.students}
          />
        )}
      </ChapterExerciseContext>
    </CurrentStudentGroupContext>
  );
}
