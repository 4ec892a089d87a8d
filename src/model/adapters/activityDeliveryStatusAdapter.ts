import type { ActivityDeliveryStatus } from '@/model/records/activity';
import { fields, optional, orNull, text, wallClock } from './readers';

export const activityDeliveryStatusAdapter = {
  convertFromRemote: orNull((json): ActivityDeliveryStatus => {
    const read = fields(json);
    return {
      activityId: read('activity_id', text),
      membershipId: read('membership_id', text),
      activeSessionId: read('active_session_id', optional(text)),
      createdAt: read('created_at', optional(wallClock)) ?? new Date(),
      updatedAt: read('updated_at', optional(wallClock)) ?? new Date(),
      startedAt: read('started_at', orNull(wallClock)),
      finishedAt: read('finished_at', orNull(wallClock)),
      closedAt: read('closed_at', orNull(wallClock)),
    };
  }),
};
