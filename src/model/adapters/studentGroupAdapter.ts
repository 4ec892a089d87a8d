import type { StudentGroup } from '@/model/records/studentGroup';
import { multigradeSchoolYearId } from '@/model/tags/schoolYears';
import { schoolYearName } from './classroomAdapter';
import { expected, fields, flag, instant, label, number, optional, orNull, stamp, text, texts } from './readers';

export const studentGroupAdapter = {
  fromRemote(json: unknown): StudentGroup {
    const read = fields(json);
    const schoolYearId = read('school_year_id', orNull(text));
    return {
      id: read('id', text),
      name: read('name', label),
      organizationId: read('organization_id', expected(text)),
      calendarYear: read('calendar_year', expected(number)),
      isSpecialGroup: read('is_special_group', flag),
      tagIds: read('tag_ids', texts),
      token: read('token', optional(text)),
      createdAt: read('created_at', orNull(stamp(instant))),
      memberships: read('membership', (value) => value),
      schoolUnit: read('school_unit', optional(text)),
      schoolUnitId: read('school_unit_id', optional(text)),
      schoolYear: schoolYearName(schoolYearId),
      schoolYearId: schoolYearId ?? multigradeSchoolYearId,
    };
  },
};
