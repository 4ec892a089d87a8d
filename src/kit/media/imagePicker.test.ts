import type { Access, Source } from '@/platform/media/photos';
import { device } from '@/platform/pretend/pretend';
import type { Dispatch } from '@/store/deferredActions';
import {
  defaultErrorHandler,
  launchCamera,
  launchImageLibrary,
  PermissionsDeniedError,
  UserCancelledError,
} from './imagePicker';

const launch = { camera: launchCamera, library: launchImageLibrary };

async function outcomeOf(source: Source, answerAlert?: string) {
  const picked = launch[source]({ multiple: true, maxPhotos: 3, permissionRequestReason: 'Para o perfil' });
  const outcome = picked.then(
    (images) => images.length,
    ({ name, message }: Error) => `${name}: ${message}`,
  );
  if (answerAlert) {
    await new Promise(setImmediate);
    expect(device.alerts).toMatchObject([{ title: 'Podemos acessar suas fotos?', message: 'Para o perfil' }]);
    device.press(answerAlert);
  }
  return outcome;
}

beforeEach(() => {
  device.nextPhotos(5);
  device.opened.length = 0;
});

it.each<['android' | 'ios', Source, Access, Access | undefined, string | undefined, string | number]>([
  ['android', 'camera', 'granted', undefined, undefined, 3],
  ['android', 'camera', 'denied', 'granted', undefined, 3],
  ['android', 'camera', 'denied', 'denied', undefined, 'PermissionsDeniedError: Acesso à câmera negado'],
  ['android', 'camera', 'denied', 'blocked', 'Agora não', 'PermissionsDeniedError: Acesso negado'],
  ['android', 'camera', 'blocked', undefined, 'Abrir configurações', 'UserCancelledError: User opened settings'],
  ['ios', 'library', 'denied', 'granted', undefined, 3],
  ['ios', 'library', 'denied', 'blocked', undefined, 'PermissionsDeniedError: Acesso à galeria negado'],
  ['ios', 'library', 'limited', undefined, 'Agora não', 'PermissionsDeniedError: Acesso negado'],
])('on %s the %s, %s and then %s, answered "%s", gives %s', async (os, source, access, answer, alert, expected) => {
  device.os = os;
  device.access(source, access, answer);
  expect(await outcomeOf(source, alert)).toBe(expected);
  expect(device.opened).toEqual(alert === 'Abrir configurações' ? ['settings'] : []);
});

it('tells a change of mind from a fault', async () => {
  device.os = 'android';
  device.access('library', 'granted');
  device.nextPhotos(null);
  expect(await outcomeOf('library')).toBe('UserCancelledError: ');
});

it.each([
  [new UserCancelledError(), []],
  [new PermissionsDeniedError(), ['Acesso às fotos negado']],
  [new Error('camera_unavailable'), ['Erro ao escolher foto']],
])('after %s it says what there is to say', (error, notices) => {
  const dispatch = jest.fn();
  defaultErrorHandler(error, dispatch as Dispatch, 'test');
  expect(dispatch.mock.calls.map(([{ message }]) => message)).toEqual(notices);
});
