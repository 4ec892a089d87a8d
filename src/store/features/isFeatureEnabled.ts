import { coerce, gte } from 'semver';
import { version } from '@/platform/appInfo';
import { Platform } from '@/platform/Platform';
import type { Feature, Features } from './features';

interface State {
  features: Features;
  user: { membershipId: string };
}

type Flags = NonNullable<Feature['flags']>;

export const DEFAULT_FEATURES: Feature[] = [];

const getFeatures = ({ features, user }: State) =>
  features.featuresByMembershipId[user.membershipId] ?? DEFAULT_FEATURES;

/** Whether the active membership has the feature in this version of the app. */
export const isFeatureEnabled = (state: State, name: string, extraCheck: (flags: Flags) => boolean = () => true) =>
  getFeatures(state).some(
    ({ name: other, flags }) => other === name && (!flags || (isForThisVersion(flags) && extraCheck(flags))),
  );

function isForThisVersion(flags: Flags) {
  const isWeb = Platform.OS === 'web';
  const own = isWeb ? flags.min_app_version_web : flags.min_app_version_rn;
  const other = isWeb ? flags.min_app_version_rn : flags.min_app_version_web;
  const minimum = own || flags.min_app_version;
  return minimum ? isAtLeast(minimum) : !other;
}

/** False if the minimum is no readable version. */
function isAtLeast(minimum: string) {
  const [own, lowest] = [version, minimum].map((text) => coerce(text, { includePrerelease: true }));
  return Boolean(own && lowest && gte(own, lowest));
}

/** A field of the feature, even if the feature is off in this version of the app. */
export const getFeatureFlag = <Field extends keyof Flags>(state: State, name: string, field: Field) =>
  getFieldFromFeatureFlag(getFeatures(state), name, field);

export const getFieldFromFeatureFlag = <Field extends keyof Flags>(
  features: Feature[],
  name: string,
  field: Field,
): Flags[Field] => features.find((feature) => feature.name === name)?.flags?.[field];
