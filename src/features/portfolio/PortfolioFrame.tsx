import type { ReactNode } from 'react';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { Context as GridContext } from '@/kit/layout/CenteredGrid';
import { SegmentContextProvider } from '@/ui/syllabi/SegmentContextProvider';

const column = { contentMaxWidth: layoutConstants.NARROW_CONTENT_WIDTH };

/** Shows a portfolio as small pupils see it, to teachers, too. Its column is hardly wider than a photo. */
export const PortfolioFrame = ({ children }: { children: ReactNode }) => (
  <SegmentContextProvider fromSegmentGroup={{ segmentGroup: 'initial' }}>
    <GridContext value={column}>{children}</GridContext>
  </SegmentContextProvider>
);
