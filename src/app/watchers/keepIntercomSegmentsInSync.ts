import { updateTeacherSegments } from '@/actions/userIdentification';
import { safelyCallFunction } from '@/common/utils';
import { getSchoolYearSegmentsFromSyllabi } from '@/model/tags/schoolYearSegmentUtils';
import type { AppStore } from '@/store/configureStore';

/** Tells customer messaging which groups of school years a teacher has, each time a fetch has changed the syllabi. */
export function keepIntercomSegmentsInSync({ getState, subscribe }: AppStore) {
  let last = getState().syllabiResource;

  subscribe(() => {
    const before = last;
    const { syllabiResource, user } = getState();
    last = syllabiResource;
    const { status, data } = syllabiResource;
    if (syllabiResource === before || status !== 'success' || before.status === 'success') return;
    if (data === before.data || !user.isTeacher()) return;
    safelyCallFunction(() => updateTeacherSegments(getSchoolYearSegmentsFromSyllabi(data)));
  });
}
