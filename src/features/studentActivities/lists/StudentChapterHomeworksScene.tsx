import { useCallback, useMemo } from 'react';
import { getStudentHomeworksResourceSelector } from '@/data/selectors/studentActivities';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { BasicPermanentErrorComponent } from '@/kit/feedback/errorViews';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import { DEFAULT_HOMEWORK_SECTIONS } from '@/model/activities/sections';
import type { Activity } from '@/model/records/activity';
import { useAppSelector } from '@/store/hooks';
import { useStudentActivitiesRefresh } from '@/ui/activities/useStudentActivitiesRefresh';
import { HomeworkSectionsV2 } from './HomeworkSectionsV2';

interface StudentChapterHomeworksSceneProps {
  chapterId: string;
  syllabusId: string;
  scrollableViewProps?: ScrollableViewProps;
}

/** The tab "Atividades" of a chapter of the older format. */
export function StudentChapterHomeworksScene({
  chapterId,
  syllabusId,
  scrollableViewProps,
}: StudentChapterHomeworksSceneProps) {
  const navigator = useNavigator();
  const refresh = useStudentActivitiesRefresh();
  const resource = useAppSelector((state) => {
    const interval = getSelectedSyllabusInterval(state);
    return interval && getStudentHomeworksResourceSelector(interval)(state);
  });
  const allHomework = useMemo(
    () => resource?.data?.filter((one) => one.chapterId === chapterId && one.syllabusId === syllabusId) ?? [],
    [resource?.data, chapterId, syllabusId],
  );
  const openHomework = useCallback(
    ({ id }: Activity) =>
      navigator.present({
        screen: 'StudentHomeworkView',
        props: { activityId: id, referrer: 'Atividades do Capítulo' },
      }),
    [navigator],
  );
  if (!resource) return <BasicPermanentErrorComponent />;
  return (
    <ResourceDependency resources={{ studentHomework: resource }}>
      {({ isRefreshing }) => (
        <HomeworkSectionsV2
          allHomework={allHomework}
          chapterId={chapterId}
          sections={DEFAULT_HOMEWORK_SECTIONS}
          onHomeworkPress={openHomework}
          onRefresh={refresh}
          refreshing={isRefreshing}
          scrollableViewProps={scrollableViewProps}
        />
      )}
    </ResourceDependency>
  );
}
