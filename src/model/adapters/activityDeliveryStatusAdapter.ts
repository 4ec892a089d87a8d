import type { ActivityDeliveryStatus } from '@/model/records/activity';
import { expected, fields, optional, orNull, stamp, text, wallClock } from './readers';

export const activityDeliveryStatusAdapter = {
  convertFromRemote: orNull((json): ActivityDeliveryStatus => {
    const read = fields(json);
    return {
      activityId: read('activity_id', expected(text)),
      membershipId: read('membership_id', expected(text)),
      activeSessionId: read('active_session_id', optional(text)),
      createdAt: read('created_at', optional(stamp(wallClock))) ?? new Date(),
      updatedAt: read('updated_at', optional(stamp(wallClock))) ?? new Date(),
      startedAt: read('started_at', orNull(wallClock)),
      finishedAt: read('finished_at', orNull(wallClock)),
      closedAt: read('closed_at', orNull(wallClock)),
    };
  }),
};
