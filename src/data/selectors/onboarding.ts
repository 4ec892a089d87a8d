import { weakMapMemoize } from 'reselect';
import { createResourceWrapper } from '../resources/createResourceWrapper';

/** Whether the person has seen an introduction that shows once. */
export const createOnboardingStatusResourceSelector = weakMapMemoize((onboardingId: string) =>
  createResourceWrapper(
    'onboardingStatusResource',
    { onboardingId },
    (state) => state.onboardingStatusResource[onboardingId],
  ),
);
