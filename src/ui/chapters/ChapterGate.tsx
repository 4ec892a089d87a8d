import type { ReactNode } from 'react';
import {
  getChapterDownloadProgress,
  getChapterResourceSelector,
  getChapterWrapperFromCollection,
} from '@/data/selectors/chapters';
import { getCollectionWithSubjectsResourceSelector } from '@/data/selectors/collectionResources';
import { getChapterDescriptionFromCollection } from '@/data/selectors/collections';
import { getSyllabusResourceSelector } from '@/data/selectors/syllabus';
import type { Chapter } from '@/model/models/Chapter';
import { getSyllabusChapterNumber } from '@/model/syllabi/chapterPlans';
import { useAppSelector } from '@/store/hooks';
import { EscapablePermanentErrorComponent, EscapableRetryComponent } from '../feedback/errorViews';
import { ResourceDependency } from '../gates/ResourceDependency';
import { checkedResource } from '../gates/resourceSpecs';
import { useRefreshErrorNotice } from '../gates/useRefreshErrorNotice';
import { useResources } from '../gates/useResources';
import type { ScreenNavigator } from '../navigation';
import { LoadingChapterContainer } from './LoadingChapterContainer';

type FoundSyllabus = NonNullable<ReturnType<ReturnType<typeof getSyllabusResourceSelector>>['data']>;

interface ChapterGateProps {
  chapterId: string;
  syllabusId: string;
  navigator: ScreenNavigator;
  children(opened: { chapter: Chapter; syllabus: FoundSyllabus }): ReactNode;
}

/** Brings a chapter of a syllabus to the device, and shows how far that is. Each of its views can be left. */
export function ChapterGate({ syllabusId, ...props }: ChapterGateProps) {
  const resource = useAppSelector(getSyllabusResourceSelector(syllabusId));
  const syllabus = checkedResource(resource, (found): found is FoundSyllabus => Boolean(found));
  return (
    <ResourceDependency resources={{ syllabus }} {...getWayOut(props.navigator)}>
      {(data) => <ChapterOfSyllabus {...props} syllabus={data.syllabus} />}
    </ResourceDependency>
  );
}

const getWayOut = (navigator: ScreenNavigator) =>
  ({ nonSuccessUiType: 'escapable', escapeButtonType: 'back', onEscape: () => navigator.pop() }) as const;

type ChapterOfSyllabusProps = Omit<ChapterGateProps, 'syllabusId'> & { syllabus: FoundSyllabus };

/** A link can be faster than the index of the book. A chapter that has left its book stays open. */
function ChapterOfSyllabus(props: ChapterOfSyllabusProps) {
  const { chapterId, navigator, syllabus } = props;
  const place = { chapterId, collectionId: syllabus.collectionId };
  const isKnown = useAppSelector((state) =>
    Boolean(getChapterDescriptionFromCollection(state, place) ?? getChapterWrapperFromCollection(state, place)?.object),
  );
  const resource = useAppSelector(getCollectionWithSubjectsResourceSelector(syllabus.collectionId));
  if (isKnown) return <ListedChapter {...props} />;
  const collection = checkedResource(resource, (found) =>
    Boolean(found?.chapterDescriptions.some(({ id }) => id === chapterId)),
  );
  return (
    <ResourceDependency resources={{ collection }} {...getWayOut(navigator)}>
      {() => null}
    </ResourceDependency>
  );
}

type Load = ReturnType<ReturnType<typeof getChapterResourceSelector>>;

/** All but how far it is, which only the loading screen tells. */
const isSameLoad = (one: Load, other: Load) =>
  one.data === other.data &&
  one.status === other.status &&
  one.lastFetchError === other.lastFetchError &&
  one.lastUpdated === other.lastUpdated &&
  one.lastFailedAt === other.lastFailedAt;

function ListedChapter({ chapterId, navigator, syllabus, children }: ChapterOfSyllabusProps) {
  const resource = useAppSelector(
    getChapterResourceSelector(syllabus.collectionId, chapterId, syllabus.id),
    isSameLoad,
  );
  const { status, requestRetry } = useResources({ resource });
  useRefreshErrorNotice([resource]);
  if (resource.data) return children({ chapter: resource.data, syllabus });
  const wayOut = { buttonType: 'back', onEscape: () => navigator.pop() } as const;
  if (status === 'permanent_error') return <EscapablePermanentErrorComponent {...wayOut} />;
  if (status === 'transient_error') return <EscapableRetryComponent {...wayOut} performRetry={requestRetry} />;
  return <ChapterOnItsWay chapterId={chapterId} navigator={navigator} syllabus={syllabus} />;
}

function ChapterOnItsWay({ chapterId, navigator, syllabus }: Omit<ChapterOfSyllabusProps, 'children'>) {
  const place = { chapterId, collectionId: syllabus.collectionId };
  const description = useAppSelector((state) => getChapterDescriptionFromCollection(state, place));
  const progress = useAppSelector((state) => getChapterDownloadProgress(state, place)?.progress);
  return (
    description && (
      <LoadingChapterContainer
        chapterDescription={description}
        chapterNumber={getSyllabusChapterNumber(syllabus, chapterId)}
        navigator={navigator}
        progress={progress}
        subjectName={description.subject?.name}
        syllabusTitle={syllabus.title}
      />
    )
  );
}
