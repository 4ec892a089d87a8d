import * as fs from 'node:fs';
import { inspect } from 'node:util';
import { captureException } from '@/common/reports/captureException';
import { folders } from '@/platform/files/files';
import { parentOf } from '@/platform/files/paths';
import { device } from '@/platform/pretend/pretend';
import * as keyValueStore from '@/platform/storage/keyValueStore';
import { fetchInviteInfo } from './invitations';
import { loginWithEmailAndPass, logout } from './login';
import { editUserProfile, resetPassword } from './profile';
import { finishSignup, signupWithTokenEmailAndPassword } from './signup';
import { exportSyllabusToDrive } from './syllabi';
import { openApp } from './testing/openApp';

/** All that lies on the device outside the credential store. */
async function readDevice() {
  device.state('background');
  await new Promise((resolve) => setTimeout(resolve, 200));
  device.state('active');
  const files = fs
    .readdirSync(parentOf(folders.documents), { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map(({ parentPath, name }) => `${name} ${fs.readFileSync(`${parentPath}/${name}`)}`);
  return [...files, inspect(await keyValueStore.read(await keyValueStore.keys()))].join('\n');
}

test('passwords, tokens and codes reach neither the files nor the outside services', async () => {
  const { dispatch, state, settle, school } = await openApp();
  const tokens = new Set<string>();
  // Screens may report the errors of these actions, so the test does that, too.
  const report = (error: unknown) => captureException(error, { tags: { location: 'test' } });
  const look = () => tokens.add(state().user.getBearerTokenValue());

  await dispatch(loginWithEmailAndPass('lia', 'senha-errada'));
  school.control.fault({ path: '/signup-using', kind: 'fail', status: 500, times: 1 });
  const account = { token: 'NOVO6', username: 'nova', name: 'Nova', password: 'senha-da-nova' };
  await dispatch(fetchInviteInfo('NOVO6'));
  await dispatch(signupWithTokenEmailAndPassword(account)).catch(report);
  await dispatch(signupWithTokenEmailAndPassword(account));
  look();
  await dispatch(finishSignup());
  await settle();
  school.control.fault({ path: '/me/', kind: 'fail', status: 500, times: 2 });
  await dispatch(resetPassword('senha-nova')).catch(report);
  await dispatch(editUserProfile({ password: 'senha-editada' }));
  await dispatch(resetPassword('senha-nova'));
  look();
  await dispatch(exportSyllabusToDrive('none', 'token-do-drive'));
  await settle();

  const told = inspect(device.told, { depth: 20, maxArrayLength: null, maxStringLength: null });
  const kept = await readDevice();
  expect([told.includes('Signup - Signup Success'), kept.includes('6° ano')]).toEqual([true, true]);
  const secrets = [
    'senha-errada',
    'senha-da-nova',
    'senha-nova',
    'senha-editada',
    'token-do-drive',
    'NOVO6',
    ...tokens,
  ];
  expect(tokens.size).toBe(2);
  expect(secrets.filter((secret) => told.includes(secret))).toEqual([]);
  expect(secrets.filter((secret) => kept.includes(secret))).toEqual([]);
  await dispatch(logout());
});
