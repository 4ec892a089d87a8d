import type { FamilyContact, Member, StudentGroup, Tag, TagKind, TokenRecord } from '../wire/people';

export const tagKind: TagKind = { id: '5094953273262080', name: 'Turma' };
export const tag: Tag = { id: '5301249811021824', name: 'A', kind_id: tagKind.id };
export const familyContact: FamilyContact = { full_name: 'Rosa Teles', email: 'rosa.teles@escola.example' };

export const tokenRecord: TokenRecord = {
  token_type: 'Bearer',
  access_token: 'c2FtcGxl.dG9rZW4',
  user_id: '5629499534213120',
  membership_id: '5066549580791808',
  accessible_product_ids: ['vantel-sistema'],
  _embedded: {
    user: {
      user_urlsafe: 'ahFzfnRlbGVzLWJpYQ',
      full_name: 'Bia Teles',
      username: 'bia.teles',
      email: 'bia.teles@escola.example',
      profile_picture_uri: 'https://pictures.example/bia.png',
      must_update_password: true,
    },
    organization: {
      id: '5707702298738688',
      key: 'escola-do-rio',
      name: 'Escola do Rio',
      configuration_flags: { orvana_category: 'demo', portfolio: true },
    },
    membership: {
      organization_id: '5707702298738688',
      user_id: '5629499534213120',
      updated_at: '2026-02-03T11:00:00.000Z',
      roles: ['student'],
      tag_ids: ['5186831213658112', tag.id],
      student_group_ids: ['650c5a1d8f1e4b0012aa0001'],
      signedup_at: '2025-02-10T13:05:00.000Z',
      main_student_group_edited_at: '2026-02-03T11:00:00.000Z',
      family_contacts: [familyContact],
      _embedded: { tags: [{ ...tag, _embedded: { tag_kind: tagKind } }] },
    },
  },
};

export const member: Member = {
  member_id: '5081456606969856',
  deleted: false,
  full_name: 'Joana Prado',
  profile_picture_uri: 'https://pictures.example/joana.png',
  roles: ['teacher', 'coordinator'],
  tags: ['5161731424780289'],
  student_group_ids: ['650c5a1d8f1e4b0012aa0001'],
  user_email: 'joana.prado@escola.example',
  username: 'joana.prado',
  is_activated: true,
  token: 'K7QX2M',
  family_contacts: [familyContact],
};

export const invite = {
  id: '5724160613416960',
  contact_email: 'caio.mota@escola.example',
  deleted: false,
  full_name: 'Caio Mota',
  membership_id: '5910974510923776',
  organization_id: '5707702298738688',
  roles: ['student'],
  school_unit_id: '5161731424780289',
  school_year_id: '5186831213658112',
  token: 'RIO26CM',
  year: 2026,
};

export const studentGroup: StudentGroup & { membership: object } = {
  id: '650c5a1d8f1e4b0012aa0001',
  name: '6° ano A',
  organization_id: '5707702298738688',
  calendar_year: 2026,
  is_special_group: false,
  tag_ids: ['5186831213658112', tag.id],
  token: 'TURMA6A',
  created_at: '2025-11-20T12:00:00.000Z',
  membership: { joined_at: '2026-02-03T11:00:00.000Z' },
  school_unit: 'Centro',
  school_unit_id: '5161731424780289',
  school_year_id: '5186831213658112',
};

export const classroom = {
  id: '651a00d98f1e4b0012aa0002',
  syllabus_id: '652b11e98f1e4b0012aa0010',
  syllabus_display_name: 'Matemática 6° ano',
  student_group_id: studentGroup.id,
  student_group_name: studentGroup.name,
  is_special_student_group: false,
  student_group_school_year_id: '5186831213658112',
  school_unit: 'Centro',
  class_code: 'MAT6A',
  video_conference_link: 'conference.example/mat6a',
  color: '#7B61FF',
  syllabus_is_empty: false,
  background_image: 'https://pictures.example/mat.png',
  periods: [{ start_date: '2026-02-02T03:00:00.000Z', chapters: [{ chapter_id: '5c1b2d3e4f5a6b7c8d9e0f01' }] }],
};

export const loginQrCodes = { '650c5a1d8f1e4b0012aa0001': { created_at: '2026-02-05T09:15:00' } };
