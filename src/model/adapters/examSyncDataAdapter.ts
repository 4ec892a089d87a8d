import type { ExamSyncData } from '@/model/records/activity';
import { activityDeliveryStatusAdapter } from './activityDeliveryStatusAdapter';
import { fields, number, optional, orNull, stamp, wallClock } from './readers';

export const examSyncDataAdapter = {
  fromRemote(json: unknown): ExamSyncData {
    const read = fields(json);
    return {
      activityStatus: read('activity_status', activityDeliveryStatusAdapter.convertFromRemote),
      startDate: read('start_date', orNull(wallClock)),
      endDate: read('end_date', orNull(wallClock)),
      secondsToStartDate: read('seconds_to_start_date', optional(number)),
      secondsToEndDate: read('seconds_to_end_date', optional(number)),
      secondsToSolutionsAvailable: read('seconds_to_solutions_available', orNull(number)),
      showSolutionsAfter: read('show_solutions_after', orNull(stamp(wallClock))),
    };
  },
};
