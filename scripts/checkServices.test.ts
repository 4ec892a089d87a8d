const { checkServices } = jest.requireActual<{ checkServices(env: object): boolean }>('./checkServices');
const checkRelease = jest.requireActual<(env: object, build: object) => void>('./checkRelease');

const identity = { EXPO_PUBLIC_IDENTITY_URL: 'https://id.example' };
const others = ['PLATFORM', 'USER_DATA', 'REPORT_CONTENT', 'CDN', 'PHONE_UPLOADER'].map(
  (name) => [`EXPO_PUBLIC_${name}_URL`, 'https://school.example'] as const,
);

test('a build names all services or none', () => {
  expect(checkServices({})).toBe(false);
  expect(checkServices({ ...identity, ...Object.fromEntries(others) })).toBe(true);
  expect(() => checkServices({ ...identity, ...Object.fromEntries(others.slice(1)) })).toThrow(
    'This build lacks EXPO_PUBLIC_PLATFORM_URL',
  );
});

test("a phone's release for the real services has a number and a key", () => {
  const services = { ...identity, ...Object.fromEntries(others) };
  const check = (env: object, platform: string, dev = false) => checkRelease.bind(null, env, { platform, dev });
  expect(check({ ...services, ANDROID_KEY_FILE: '/keys/store' }, 'android')).toThrow(
    'This release lacks RELEASE_NUMBER, ANDROID_KEY_ALIAS, ANDROID_KEY_PASSWORD',
  );
  expect(check(services, 'ios')).toThrow('RELEASE_NUMBER');
  expect(check({ ...services, RELEASE_NUMBER: '2' }, 'ios')).not.toThrow();
  for (const none of [check(services, 'android', true), check(services, 'web'), check({}, 'android')]) {
    expect(none).not.toThrow();
  }
});
