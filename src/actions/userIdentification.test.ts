import { User, type UserRecord } from '@/model/models/User';
import { device } from '@/platform/pretend/pretend';
import * as customerMessaging from '@/platform/services/customerMessaging';
import * as productAnalytics from '@/platform/services/productAnalytics';
import { setupUser, teardownUser } from './userIdentification';

const year = { id: '6', name: '6° ano', kindId: 'Y' };
const group = { id: 'a', name: 'A', kindId: 'C' };
const otherGroup = { id: 'b', name: 'B', kindId: 'C' };
const tags = [year, group, otherGroup, { id: 'x', name: 'Sem tipo', kindId: 'none' }];
const tagKinds = [
  { id: 'Y', name: 'Ano' },
  { id: 'C', name: 'Turma' },
];

const makeMember = (fields: UserRecord) =>
  User.load({
    membershipId: '42',
    userId: 'u',
    name: 'Lia Moreira Sabino',
    organizationId: 'o',
    organizationName: 'Beira-Rio',
    tagIds: ['6', 'a', 'gone'],
    studentGroupIds: ['9'],
    ...fields,
  });

const last = (service: string, call: string) =>
  device.told.findLast((told) => told.service === service && told.call === call)?.args[0];

test('each role is told in its own way', () => {
  setupUser(makeMember({ roles: ['student'] }), tags, tagKinds);
  expect(last('productAnalytics', 'identify')).toBe('42');
  expect(last('productAnalytics', 'addToAll')).toEqual({ Ano: ['6° ano'], Turma: ['A'] });
  expect(last('customerMessaging', 'update')).toMatchObject({ attributes: { papel: 'Aluno', Turma: 'A,B' } });
  const shared = { organizationCategory: '', membershipId: '42', name: 'Lia' };
  expect(device.tags).toMatchObject({ ...shared, role: 'student', ano: '6° ano', Y: '6', studentGroup_9: '1' });

  // The same person on the same device, now in another role.
  setupUser(makeMember({ roles: ['teacher', 'coordinator'], activeRole: 'coordinator' }), tags, tagKinds);
  expect(last('productAnalytics', 'identify')).toBe('42-coord');
  expect(last('customerMessaging', 'update')).toMatchObject({ attributes: { papel: 'Coordenador, Professor' } });
  expect(device.tags).toMatchObject({ ...shared, role: 'teacher' });
  expect(Object.keys(device.tags)).not.toEqual(expect.arrayContaining([expect.stringMatching(/ano|Y|studentGroup/)]));

  setupUser(makeMember({ roles: [] }));
  expect(last('productAnalytics', 'describe')).toMatchObject({ Papel: '(não configurado)' });
});

test('a student who changes class keeps the notices of the new one alone', () => {
  setupUser(makeMember({ roles: ['student'], studentGroupIds: ['7', 'c9'] }), tags, tagKinds);
  setupUser(makeMember({ roles: ['student'], studentGroupIds: ['c9'] }), tags, tagKinds);
  expect(Object.keys(device.tags).filter((key) => key.startsWith('studentGroup_'))).toEqual(['studentGroup_c9']);
});

test('a service that fails keeps the others from nothing', () => {
  const fail = () => {
    throw new Error('broken');
  };
  const broken = [
    jest.spyOn(productAnalytics, 'identify').mockImplementation(fail),
    jest.spyOn(productAnalytics, 'forget').mockImplementation(fail),
    jest.spyOn(customerMessaging, 'register').mockImplementation(fail),
  ];
  setupUser(makeMember({ roles: ['teacher'], membershipId: '43' }));
  expect(device.tags.membershipId).toBe('43');
  teardownUser();
  expect(device.tags).toEqual({});
  expect(device.told.at(-1)?.service).toBe('push');
  for (const spy of broken) spy.mockRestore();
});
