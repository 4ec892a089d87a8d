import { provixLoginURL } from '@/common/addresses';
import type { User } from '@/model/models/User';
import { hasProductAccessToProvix } from '@/model/productAccess';
import { openOutside } from '@/platform/links';

export const hasAccessToProvix = (user: User) =>
  hasProductAccessToProvix(user.accessibleProductIds) && !user.isStudentWithoutSchoolClass();

/** The test-prep product opens outside the app, where the user signs in anew: the address carries no credential. */
export function navigateToProvix({ organizationKey }: Pick<User, 'organizationKey'>) {
  const exams = encodeURIComponent(`/organizations/${organizationKey}/exams`);
  openOutside(`${provixLoginURL}?then=${exams}`).catch(() => undefined);
}
