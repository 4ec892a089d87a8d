const checkServices = jest.requireActual<(env: object) => void>('./checkServices');

const identity = { EXPO_PUBLIC_IDENTITY_URL: 'https://id.example' };
const others = ['PLATFORM', 'USER_DATA', 'REPORT_CONTENT', 'CDN', 'PHONE_UPLOADER'].map(
  (name) => [`EXPO_PUBLIC_${name}_URL`, 'https://school.example'] as const,
);

test('a build names all services or none', () => {
  expect(() => checkServices({})).not.toThrow();
  expect(() => checkServices({ ...identity, ...Object.fromEntries(others) })).not.toThrow();
  expect(() => checkServices({ ...identity, ...Object.fromEntries(others.slice(1)) })).toThrow(
    'This build lacks EXPO_PUBLIC_PLATFORM_URL',
  );
});
