import { useCallback, useEffect, useRef, useState } from 'react';
import { logError } from '@/common/reports/log';
import { fetchResources } from '@/data/resources/fetchResources';
import { getSyllabusExtraContentsResourceSelector } from '@/data/selectors/materials/chapterExtraContents';
import { getSyllabusWithStudentGroupsAndTagsResourceSelector } from '@/data/selectors/syllabus';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { checkedResource } from '@/kit/gates/resourceSpecs';
import type { ScreenNavigator } from '@/kit/navigation';
import type { ExtraContentData } from '@/model/records/materials';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { MaterialEditor } from './MaterialEditor';

export interface ExtraContentCreationProps {
  navigator: ScreenNavigator;
  action: 'create' | 'update' | 'reuse';
  /** An announcement belongs to no chapter. */
  extraContentType: 'extraContent' | 'announcement';
  /** Which gets the post, also a copy. */
  syllabusId: string;
  /** The class for which the screen was opened. */
  studentGroupId?: string;
  accessedFromChapterId?: string;
  /** The one to change or to copy. */
  baseExtraContent?: ExtraContentData;
}

/** Where a teacher writes to the classes of a syllabus. Nothing of it is kept before it is sent. */
export function ExtraContentCreationScene(props: ExtraContentCreationProps) {
  const syllabus = useAppSelector(getSyllabusWithStudentGroupsAndTagsResourceSelector(props.syllabusId));
  const [base, keep] = useNewestText(props);
  return (
    <ResourceDependency
      leave="back"
      resources={{
        syllabus: checkedResource(syllabus, (one): one is NonNullable<typeof one> => !!one?.studentGroupIds.length),
      }}
    >
      {(data) => (
        <MaterialEditor
          {...props}
          key={Number(base?.updatedAt)}
          baseExtraContent={base}
          onTouch={keep}
          syllabus={data.syllabus}
        />
      )}
    </ResourceDependency>
  );
}

/** Of a post to change, as the school has it by now. What somebody has begun to change stays. */
function useNewestText({ action, syllabusId, baseExtraContent }: ExtraContentCreationProps) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [base, setBase] = useState(baseExtraContent);
  const isTouched = useRef(false);
  const id = action === 'update' ? baseExtraContent?.id : undefined;
  useEffect(() => {
    if (!id) return;
    const select = getSyllabusExtraContentsResourceSelector(syllabusId);
    fetchResources([select(getState())], dispatch, getState().user, { force: true }).then(() => {
      const newest = select(getState()).data?.find((one) => one.id === id);
      if (newest && !isTouched.current) setBase(newest);
    }, logError);
  }, [id, syllabusId, dispatch, getState]);
  const keep = useCallback(() => {
    isTouched.current = true;
  }, []);
  return [base, keep] as const;
}
