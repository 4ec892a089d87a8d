import { useEffect } from 'react';
import { notEmpty } from '@/common/utils';
import { getDescriptionsById } from '@/data/selectors/collections';
import { getSyllabusWithSubjectsResourceSelector } from '@/data/selectors/syllabus';
import { getTagsResource } from '@/data/selectors/tags';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { checkedResource, type FetchedData } from '@/kit/gates/resourceSpecs';
import type { ScreenNavigator } from '@/kit/navigation';
import { getSyllabusSchoolYearTag } from '@/model/syllabi/presentation';
import { useAppSelector } from '@/store/hooks';
import { logOpenReceiptEvent } from '../planningEvents';
import { PlanningReceipt } from './PlanningReceipt';
import { useSyllabusExport } from './useSyllabusExport';

interface PlanningReceiptSceneProps {
  navigator: ScreenNavigator;
  syllabusId: string;
}

const useReceiptResources = (syllabusId: string) => ({
  syllabus: checkedResource(useAppSelector(getSyllabusWithSubjectsResourceSelector(syllabusId)), notEmpty),
  tagsById: useAppSelector(getTagsResource),
});

/** A saved plan as a document, which can be exported to Google Drive. */
export const PlanningReceiptScene = ({ navigator, syllabusId }: PlanningReceiptSceneProps) => (
  <ResourceDependency leave="close" resources={useReceiptResources(syllabusId)}>
    {({ syllabus, tagsById }) => <Receipt navigator={navigator} syllabus={syllabus} tagsById={tagsById} />}
  </ResourceDependency>
);

const noDescriptions = {};

function Receipt({
  navigator,
  syllabus,
  tagsById,
}: Pick<PlanningReceiptSceneProps, 'navigator'> & FetchedData<ReturnType<typeof useReceiptResources>>) {
  const descriptions = useAppSelector((state) => state.collections.objects[syllabus.collectionId]?.chapterDescriptions);
  const { isExporting, exportToDrive } = useSyllabusExport(syllabus);
  // biome-ignore lint/correctness/useExhaustiveDependencies: told once
  useEffect(() => logOpenReceiptEvent(syllabus), []);
  return (
    <PlanningReceipt
      chapterDescriptionsById={descriptions ? getDescriptionsById(descriptions) : noDescriptions}
      exporting={isExporting}
      onBack={() => navigator.pop()}
      onClose={() => navigator.dismiss()}
      onExportPress={exportToDrive}
      syllabus={syllabus}
      yearName={getSyllabusSchoolYearTag(syllabus, tagsById)?.name ?? '-° ano/série'}
    />
  );
}
