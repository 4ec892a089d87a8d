import { activities } from './configs/activities';
import { chapters } from './configs/chapters';
import { content } from './configs/content';
import { exercises } from './configs/exercises';
import { materials } from './configs/materials';
import { people } from './configs/people';
import { reading } from './configs/reading';
import { syllabi } from './configs/syllabi';
import type { Fetching, ResourceConfig } from './Resource';
import type { ResourceName } from './state/resourceTable';

const bySubject: { [N in ResourceName]: Fetching<N> } = {
  ...activities,
  ...chapters,
  ...content,
  ...exercises,
  ...materials,
  ...people,
  ...reading,
  ...syllabi,
};

/** How each kind of server data that screens ask for is fetched. */
export const resourceConfigs = Object.fromEntries(
  Object.entries(bySubject).map(([name, fetching]) => [name, { ...fetching, name }]),
) as { [N in ResourceName]: ResourceConfig<N> };
