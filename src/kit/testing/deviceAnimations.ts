// Animations run as on phones: the system moves the views by itself, and reports only the end.
jest.mock('react-native/Libraries/Animated/AnimatedMock', () =>
  jest.requireActual('react-native/Libraries/Animated/AnimatedImplementation'),
);
jest.mock('react-native/Libraries/Animated/NativeAnimatedModule', () => {
  const startAnimatingNode = (_: number, __: number, to: { toValue: number }, onEnd: (result: object) => void) =>
    onEnd({ finished: true, value: to.toValue, offset: 0 });
  // Null, as on iPhones: each call comes by itself, and not in a batch.
  const device = { startAnimatingNode, queueAndExecuteBatchedOperations: null };
  const get = (_: object, call: string) => (call in device ? Reflect.get(device, call) : () => {});
  return { __esModule: true, default: new Proxy(device, { get }) };
});
