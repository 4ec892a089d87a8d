import type { ReactNode } from 'react';
import { areListsShallowEqual } from '@/common/utils';
import { getSegmentGroup, getSegmentResources, type SegmentSource } from '@/data/selectors/segmentGroup';
import { SegmentContext } from '@/kit/contexts/SegmentContext';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { useAppSelector } from '@/store/hooks';

/** Tells all components in it the segment group of the content on screen. */
export function SegmentContextProvider({ children, ...source }: SegmentSource & { children: ReactNode }) {
  const group = useAppSelector((state) => getSegmentGroup(state, source));
  const resources = useAppSelector((state) => getSegmentResources(state, source), areListsShallowEqual);
  const provide = () => <SegmentContext value={group}>{children}</SegmentContext>;
  if (resources.length === 0) return provide();
  return <ResourceDependency resources={{ resources }}>{provide}</ResourceDependency>;
}
