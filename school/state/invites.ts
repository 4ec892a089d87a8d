/*
 * Reads the invite table into invites and, beside them, a list that tells whom each code is for.
 * It needs the people and the calendar already read, since a row may name an organisation, a unit,
 * a member or a syllabus. Names are resolved to ids, and the optional cells become null when left
 * out.
 */
import { products, schoolYears } from '../constants';
import { readTables } from '../content/tables';
import type { Calendar } from './calendar';
import { firstWord, type People, roles } from './people';
import type { Invite } from './state';

/** Codes that the school hands out, and whom each is for. */
export const readInvites = (now: Date, people: People, calendar: Calendar) => {
  const codes: { name: string; about: string }[] = [];
  const invites = readTables('people.md')
    .table('invites', 'code')
    .map((row): Invite => {
      const organization = row.find('organization', people.organizations);
      // Narrowed to the invite's organisation, so a unit of the same name elsewhere is not picked.
      const units = people.tags.filter((tag) => tag.organization_id === organization.id);
      const name = row.text('name');
      const token = row.text('code');
      // Filled while mapping, so codes and invites come in the same order.
      codes.push({ name: token, about: row.text('about') });
      return {
        token,
        organization_id: organization.id,
        roles: row.findAll('role', roles),
        full_name: name,
        contact_email: `${firstWord(name).toLowerCase()}@familia.example`,
        school_unit_id: row.find('unit', new Map(units.map((tag) => [tag.name, tag]))).id,
        school_year_id: row.optional('year') ? row.find('year', schoolYears).id : null,
        syllabus_id: row.optional('teaches') ? row.find('teaches', calendar.syllabi).id : null,
        year: now.getFullYear() - row.number('years ago'),
        products: [products[row.oneOf('product', ['school', 'testPrep', 'games'])]],
        membership_id: row.optional('used by') ? row.find('used by', people.members).id : null,
      };
    });
  return { invites, codes };
};
