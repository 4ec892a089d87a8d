import type { Role } from './people';
import type { Instant } from './values';

export type Attachment =
  | { type: 'uri'; uri: string; description?: string; site_name?: string; image?: string | null; title?: string }
  | { type: 'google_drive_file'; file_id: string; file_name: string; mime_type: string; thumbnail: string | null }
  | { type: 'image'; image: string }
  | { type: 'document'; uri: string; filename: string; filetype: string };

export type Highlight = {
  id: string;
  membership_id: string;
  chapter_id: string;
  color: string;
  content: string;
  comment: string | null;
  /** Part and range are null when the whole paragraph is marked. */
  highlighted_part: string | null;
  initial_index: number | null;
  final_index: number | null;
  hashtags: string[];
  shared: boolean;
  created_at: Instant;
  updated_at: Instant;
  anchors: { chapter_version_id: string; card_id: string; box_id: string; cell_id: string }[];
};

export type ExtraContent = {
  id: string;
  organization_id: string;
  teachers_membership_id: string;
  student_group_ids: string[];
  /** null: an announcement to the class. */
  chapter_id: string | null;
  syllabus_id: string;
  created_at: Instant;
  updated_at: Instant;
  text: string | null;
  title: string;
  attachments: Attachment[];
  viewers_membership_ids: string[];
  student_extra_content_view?: { membership_id: string } | null;
  teacher_info: { full_name: string; profile_picture_uri: string | null };
  tag_ids: string[];
  resource_thread_scope_id: string;
};

export type Comment = {
  comment_id: string;
  resource_thread_scope_id: string;
  author_id: string;
  author_name: string;
  author_profile_picture_uri: string | null;
  text: string;
  created_at: Instant;
  updated_at: Instant;
  deleted: boolean;
};

export type CommentThread = {
  resource_thread: {
    syllabus_id: string;
    resource_thread_scope_id: string;
    student_group_tag_ids: string[];
    student_group_id: string;
    organization_id: string;
    thread_total_comments: number;
  };
  comments: Comment[];
};

export type PortfolioPost = {
  id: string;
  attachments: Attachment[];
  description: string | null;
  happened_at: Instant;
  organization_id: string;
  sender_membership_id: string;
  student_group_id: string | null;
  student_membership_ids: string[];
  syllabus_ids: string[];
  title: string;
  visible_for_roles: Role[];
  created_at: Instant;
  updated_at: Instant;
  last_updater_membership_id: string;
};
