import type { PortfolioPost } from '@/model/records/materials';
import { attachmentsAdapter } from './attachmentsAdapter';
import { expected, fields, instant, label, optional, stamp, text, texts } from './readers';

type ServiceFields = 'id' | 'createdAt' | 'updatedAt' | 'lastUpdaterMembershipId';

export const portfolioPostAdapter = {
  toRemote: (post: Omit<PortfolioPost, ServiceFields>) => portfolioPostAdapter.toPatchableRemote(post),

  /** Sends only what `changes` holds. */
  toPatchableRemote: (changes: Partial<PortfolioPost>) => ({
    attachments: changes.attachments && attachmentsAdapter.toRemote(changes.attachments),
    description: changes.description,
    happened_at: changes.happenedAt?.toISOString(),
    organization_id: changes.organizationId,
    sender_membership_id: changes.senderMembershipId,
    student_group_id: changes.studentGroupId,
    student_membership_ids: changes.studentMembershipIds,
    syllabus_ids: changes.syllabusIds,
    title: changes.title,
    visible_for_roles: changes.visibleForRoles,
  }),

  fromRemote(json: unknown): PortfolioPost {
    const read = fields(json);
    return {
      attachments: read('attachments', attachmentsAdapter.fromRemote),
      createdAt: read('created_at', expected(stamp(instant))),
      description: read('description', optional(text)),
      happenedAt: read('happened_at', expected(stamp(instant))),
      id: read('id', text),
      lastUpdaterMembershipId: read('last_updater_membership_id', optional(text)),
      organizationId: read('organization_id', expected(text)),
      senderMembershipId: read('sender_membership_id', expected(text)),
      studentGroupId: read('student_group_id', optional(text)),
      studentMembershipIds: read('student_membership_ids', texts),
      syllabusIds: read('syllabus_ids', texts),
      title: read('title', label),
      updatedAt: read('updated_at', expected(stamp(instant))),
      visibleForRoles: read('visible_for_roles', texts),
    };
  },
};
