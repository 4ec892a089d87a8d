/*
 * Connects the chapter list to the store and to navigation. The book is read with a selector and
 * passes through ResourceDependency, which hands it to the list; from there a press on a chapter
 * pushes its preview, and the close button pops this screen.
 */
import { isNotNil } from 'es-toolkit';
import { useEffect } from 'react';
import { track } from '@/common/reports/track';
import { getCollectionWithSubjectsResourceSelector } from '@/data/selectors/collectionResources';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { checkedResource } from '@/kit/gates/resourceSpecs';
import type { ScreenNavigator } from '@/kit/navigation';
import { continuingEducationCollectionId } from '@/model/chapters/collections';
import { useAppSelector } from '@/store/hooks';
import { ContinuingEducation } from './ContinuingEducation';

const opened = {
  Mixpanel: 'Continuing Education - Open Chapter List',
  Intercom: 'Opened Continuing Education Screen',
};

/** The chapters of the continuing education book. */
export function ContinuingEducationScene({ navigator }: { navigator: ScreenNavigator }) {
  // The isNotNil check below refuses both null and undefined, so the render function can read the
  // chapters of the book without a check of its own.
  const resource = useAppSelector(getCollectionWithSubjectsResourceSelector(continuingEducationCollectionId));
  // The empty dependency list reports the opening once per mount. The effect stands outside the
  // gate, so the opening is also reported when the book does not arrive.
  useEffect(() => track(opened), []);
  const close = () => navigator.pop();
  return (
    <ResourceDependency leave="back" resources={{ book: checkedResource(resource, isNotNil) }}>
      {({ book }) => (
        <ContinuingEducation
          chapterDescriptions={book.chapterDescriptions}
          onChapterPress={({ id: chapterId, collectionId, versionId }) =>
            navigator.push({
              screen: 'PreviewChapterVersionOverview',
              props: { chapterId, versionId, collectionId },
            })
          }
          onClosePress={close}
        />
      )}
    </ResourceDependency>
  );
}
