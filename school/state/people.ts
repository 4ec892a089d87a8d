/*
 * Reads organisations, classes, accounts, memberships and former members from the people tables.
 * Classes need the organisations, and people need both. Tags have no table of their own: they are
 * collected while classes and people are read, so the list is complete only after both loops. A
 * row of the people table stands for a membership, and rows with the same user name share one
 * account. Most results are maps by name, which the later readers use to resolve their own tables.
 */
import dayjs from 'dayjs';

import { products, schoolYears, tagKinds } from '../constants';
import { hexId, numberId, versionOf } from '../content/ids';
import { unknownFeature } from '../content/portrait';
import { readTables } from '../content/tables';
import { instant } from '../dates';
import type { Role, StudentGroup } from '../wire/people';
import type { FormerMember, Membership, State, User } from './state';

/**
 * Every account made here gets this password, and it also goes into the secret of each membership.
 */
export const samplePassword = 'beira-rio';

const categories = ['school', 'demo'] as const;

/**
 * The keys are widened to plain strings so that text from a table can be looked up, while the
 * values keep their exact role type.
 */
export const roles = new Map((['student', 'teacher', 'coordinator'] as const).map((role) => [role as string, role]));

const roleNames = { student: 'estudante', teacher: 'docente', coordinator: 'coordenação' };

export const firstWord = (name: string) => name.split(' ')[0] ?? name;

/** The people of the sample school, their classes and organisations. */
export const readPeople = (now: Date) => {
  const { table } = readTables('people.md');
  const organizations = new Map(
    table('organizations', 'organization').map((row) => {
      const name = row.text('organization');
      const id = numberId('organization', name);
      return [
        name,
        {
          id,
          key: hexId('key', name),
          name,
          configuration_flags: { orvana_category: row.oneOf('category', categories) },
        },
      ];
    }),
  );

  const tags: State['tags'] = [];
  // Returns the id of a tag and adds the tag on first use, so callers need not know whether it
  // exists already.
  const tag = (
    organizationId: string,
    kind: keyof typeof tagKinds,
    name: string,
    id = numberId(organizationId, kind, name),
  ) => {
    // The organisation is compared too, because school years bring their own fixed id: two
    // organisations with the same year each need a tag of their own.
    if (!tags.some((one) => one.id === id && one.organization_id === organizationId)) {
      tags.push({ id, name, kind_id: tagKinds[kind].id, organization_id: organizationId });
    }
    return id;
  };

  const classes = new Map<string, StudentGroup>();
  for (const row of table('classes', 'class')) {
    const key = row.text('class');
    // The part in brackets only keeps the keys apart: "6A (last year)" is shown as "6A", while its
    // id comes from the full key.
    const name = key.replace(/ \(.*\)$/, '');
    const organization = row.find('organization', organizations);
    const year = row.find('year', schoolYears);
    const unit = row.text('unit');
    const unitId = tag(organization.id, 'unit', unit);
    classes.set(key, {
      id: hexId('class', key),
      name,
      organization_id: organization.id,
      calendar_year: now.getFullYear() - row.number('years ago'),
      is_special_group: row.flag('special'),
      tag_ids: [
        unitId,
        tag(organization.id, 'year', year.name, year.id),
        tag(organization.id, 'letter', row.text('letter')),
        tag(organization.id, 'shift', row.text('shift')),
      ],
      token: row.optional('code'),
      created_at: instant(dayjs(now).subtract(150, 'day').toDate()),
      school_unit: unit,
      school_unit_id: unitId,
      school_year_id: year.id,
    });
  }

  /** The accounts to sign in with, which the school prints at its start: who each of them is. */
  const examples: { name: string; about: string }[] = [];
  const users = new Map<string, User>();
  const memberships: Membership[] = [];
  /** By user name. Somebody's second membership has its organisation beside it: "jussara (Curso Maré Alta)". */
  const members = new Map<string, Membership>();
  const printed: { role: Role; name: string; username: string; password: string }[] = [];
  for (const row of table('people')) {
    const username = row.text('username');
    const name = row.text('name');
    // The first role listed is the main one. It decides the tags and the word shown in the
    // examples; the default runs only when the list is empty.
    const [role = row.fail('a person without a role'), ...otherRoles] = row.findAll('role', roles);
    const organization = row.find('organization', organizations);
    const groups = row.findAll('classes', classes);
    const year = row.optional('year') ? row.find('year', schoolYears) : null;
    // The first regular class of the current calendar year. Special groups and classes of past
    // years never count as the main one.
    const mainClass = groups.find((group) => !group.is_special_group && group.calendar_year === now.getFullYear());
    const unitId = tag(organization.id, 'unit', row.text('unit'));
    const guardian = row.optional('guardian');
    const look = row.text('look');
    const unknown = unknownFeature(look);
    if (unknown) row.fail(`no face has "${unknown}"`);
    // Must run before the account is stored below, so that a person with several memberships is
    // listed as an example only once.
    if (!users.has(username)) {
      const place = [
        roleNames[role],
        ...groups.filter((group) => group.calendar_year === now.getFullYear()).map((group) => group.name),
      ].join(', ');
      examples.push({ name: username, about: `${name} (${place}): ${row.text('about')}` });
    }
    // A further row for a known user name reuses the account as it is; its name, look and expired
    // flag do not change it.
    const user = users.get(username) ?? {
      id: hexId('user', username),
      username,
      password: samplePassword,
      full_name: name,
      email: `${username}@beira-rio.example`,
      picture: `school://cdn/portraits/${username}.png`,
      look,
      must_update_password: row.flag('expired'),
    };
    users.set(username, user);
    // A student takes over the four tags of the main class or, without one, the unit and the year
    // if given; everybody else gets the unit alone. The update dates are staggered by the number
    // of memberships so far: the first lies 1 day back, the second 2. This depends on the push
    // coming afterwards.
    const membership: Membership = {
      id: numberId('membership', username, organization.name),
      user_id: user.id,
      organization_id: organization.id,
      roles: [role, ...otherRoles],
      tag_ids: role === 'student' ? (mainClass?.tag_ids ?? [unitId, ...(year ? [year.id] : [])]) : [unitId],
      student_group_ids: groups.map((group) => group.id),
      family_contacts: guardian
        ? [{ full_name: guardian, email: `${firstWord(guardian).toLowerCase()}@familia.example` }]
        : [],
      products: [products.school],
      secret: versionOf(`${username} ${organization.name} ${samplePassword}`),
      updated_at: instant(
        dayjs(now)
          .subtract(memberships.length + 1, 'day')
          .toDate(),
      ),
      signedup_at: instant(dayjs(now).subtract(140, 'day').toDate()),
      accepted_terms: [],
      main_student_group_edited_at: mainClass ? instant(dayjs(now).subtract(140, 'day').toDate()) : null,
    };
    memberships.push(membership);
    // The first membership keeps the bare user name as its key, so adding a second one does not
    // change what the other tables refer to.
    members.set(members.has(username) ? `${username} (${organization.name})` : username, membership);
    if (row.flag('printed')) printed.push({ role, name, username, password: samplePassword });
  }
  const formerMembers = new Map(
    table('former members', 'member').map((row): [string, FormerMember] => {
      const name = row.text('member');
      const organization_id = row.find('organization', organizations).id;
      const student_group_ids = row.findAll('classes', classes).map((group) => group.id);
      // Hashed from the name alone; the name serves as the key of the map and is not part of the
      // record.
      return [name, { id: numberId('membership', name), organization_id, student_group_ids }];
    }),
  );

  return {
    organizations,
    tags,
    classes,
    users: [...users.values()],
    memberships,
    members,
    formerMembers,
    examples,
    printed,
  };
};

export type People = ReturnType<typeof readPeople>;
