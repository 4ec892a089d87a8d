import type { Instant } from './values';

export type Role = 'student' | 'teacher' | 'coordinator';

export type Tag = { id: string; name: string; kind_id: string };

export type TagKind = { id: string; name: string };

export type FamilyContact = { full_name: string; email: string };

export type Organization = {
  id: string;
  key: string;
  name: string;
  configuration_flags: { orvana_category: string; [flag: string]: unknown };
};

export type TokenRecord = {
  token_type: 'Bearer';
  access_token: string;
  user_id: string;
  membership_id: string;
  accessible_product_ids: string[];
  _embedded: {
    user: {
      user_urlsafe: string;
      full_name: string;
      username: string;
      email: string | null;
      profile_picture_uri: string | null;
      must_update_password: boolean;
    };
    organization: Organization;
    membership: {
      organization_id: string;
      user_id: string;
      updated_at: Instant;
      roles: Role[];
      tag_ids: string[];
      student_group_ids: string[];
      signedup_at: Instant | null;
      main_student_group_edited_at: Instant | null;
      family_contacts: FamilyContact[];
      _embedded: { tags: (Tag & { _embedded: { tag_kind: TagKind } })[] };
    };
  };
};

export type Member = {
  member_id: string;
  deleted: boolean;
  full_name: string;
  profile_picture_uri: string | null;
  roles: Role[];
  tags: string[];
  student_group_ids: string[];
  user_email: string | null;
  username: string;
  is_activated: boolean;
  token: string | null;
  family_contacts: FamilyContact[];
};

export type StudentGroup = {
  id: string;
  name: string;
  organization_id: string;
  calendar_year: number;
  is_special_group: boolean;
  tag_ids: string[];
  token: string | null;
  created_at: Instant;
  school_unit: string;
  school_unit_id: string;
  school_year_id: string;
};

export type Feature = {
  name: string;
  flags?: {
    min_app_version?: string;
    min_app_version_rn?: string;
    min_app_version_web?: string;
    subject_ids?: string[];
    chapter_ids?: string[];
    date?: string;
  };
};
