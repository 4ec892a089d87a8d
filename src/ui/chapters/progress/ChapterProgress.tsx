import { useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { getChapterProgressesResourceSelector } from '@/data/selectors/chapterSummaries';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import { getGroupsWithProgress } from '@/model/syllabi/groupsWithProgress';
import { useAppSelector } from '@/store/hooks';
import { useCurrentStudentGroup } from '../../studentGroups/CurrentStudentGroupContext';
import { ClassroomChapterProgressButton } from './ClassroomChapterProgressButton';
import { DEPRECATED_TeacherChapterProgressModal } from './DEPRECATED_TeacherChapterProgressModal';
import type { GroupWithProgress } from './progressStatuses';
import { useChapterRating } from './useChapterRating';
import { useSaveProgress } from './useSaveProgress';

export interface ChapterProgressProps {
  chapterId: string;
  syllabus: Syllabus;
  /** Where the button stands, for analytics. */
  actionOrigin: 'Chapter' | 'Home';
  initialTab?: string;
  isSyllabusIntervalCurrent: boolean;
  /** Of the sheet in which the teacher changes the progress. */
  modalMinHeight: number;
  primaryColor?: string;
  navigateToChapterRatingScene?: () => void;
}

const drawNothing = () => null;

/** How far the class on screen is with a chapter, and the way to change that for every class of the syllabus. */
export function ChapterProgress(props: ChapterProgressProps) {
  const interval = useAppSelector(getSelectedSyllabusInterval);
  if (!interval || props.syllabus.studentGroupIds.length === 0) return null;
  return <ProgressOfInterval {...props} interval={interval} />;
}

function ProgressOfInterval({ interval, ...props }: ChapterProgressProps & { interval: SyllabusInterval }) {
  const { chapterId, syllabus } = props;
  const progresses = useAppSelector(getChapterProgressesResourceSelector(chapterId, syllabus.id, interval));
  const groups = useAppSelector(getOrganizationStudentGroupsResource);
  return (
    <ResourceDependency renderError={drawNothing} renderLoading={drawNothing} resources={{ progresses, groups }}>
      {(data) => <LoadedProgress {...props} groups={getGroupsWithProgress(syllabus, data.groups, data.progresses)} />}
    </ResourceDependency>
  );
}

function LoadedProgress({ groups, ...props }: ChapterProgressProps & { groups: GroupWithProgress[] }) {
  const { isSyllabusIntervalCurrent, modalMinHeight, primaryColor = colors.BLUE_TWO } = props;
  const currentId = useCurrentStudentGroup();
  const current = groups.find(({ id }) => id === currentId);
  // A list of forty chapters builds no sheet until one is asked for.
  const [sheet, setSheet] = useState<'unbuilt' | 'shown' | 'hidden'>('unbuilt');
  const saveProgress = useSaveProgress(props);
  const rating = useChapterRating(props);
  return (
    <View style={{ maxWidth: '100%' }} testID="progress-success">
      {current && (
        <ClassroomChapterProgressButton
          isSyllabusIntervalCurrent={isSyllabusIntervalCurrent}
          onPress={() => setSheet('shown')}
          status={current.progressStatus}
        />
      )}
      {sheet !== 'unbuilt' && (
        <DEPRECATED_TeacherChapterProgressModal
          currentStudentGroup={current}
          minHeight={modalMinHeight}
          onHide={() => setSheet('hidden')}
          onSave={saveProgress}
          primaryColor={primaryColor}
          rating={rating}
          studentGroupsWithProgressStatus={groups}
          visible={sheet === 'shown'}
        />
      )}
    </View>
  );
}
