import { useEffect } from 'react';
import { extraContentViewByStudentGroupIdResource } from '@/data/selectors/materials/extraContentViews';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getSyllabusResourceSelector } from '@/data/selectors/syllabus';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import { useAppSelector, useGetState } from '@/store/hooks';
import { getChapterOfMaterial, trackMaterial } from '@/ui/materials/trackMaterials';
import { StudentsReport } from './StudentsReport';

interface ExtraContentReportSceneProps {
  navigator: ScreenNavigator;
  syllabusId: string;
  chapterId: string;
  extraContentId: string;
}

/** Which students have seen a material. */
export function ExtraContentReportScene(props: ExtraContentReportSceneProps) {
  const { navigator, syllabusId, chapterId, extraContentId } = props;
  const getState = useGetState();
  const views = useAppSelector(extraContentViewByStudentGroupIdResource(syllabusId, chapterId, extraContentId));
  const groups = useAppSelector(getOrganizationStudentGroupsResource);
  const syllabus = useAppSelector(getSyllabusResourceSelector(syllabusId));
  const subject = useAppSelector((state) => getChapterOfMaterial(state, { syllabusId, chapterId })?.subject);
  useEffect(() => {
    trackMaterial(getState(), 'Teacher viewed student report', { id: extraContentId, syllabusId, chapterId });
  }, [getState, extraContentId, syllabusId, chapterId]);
  return (
    <ResourceDependency leave="back" resources={{ views, groups, syllabus }}>
      {(data) => (
        <StudentsReport
          extraContentViewByGroupId={data.views}
          onBack={() => navigator.pop()}
          primaryColor={subject?.color ?? defaultSubjectColors.color}
          studentGroups={data.groups}
        />
      )}
    </ResourceDependency>
  );
}
