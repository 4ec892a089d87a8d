// As on phones, the device moves views by itself, and tells no more than the end of an animation.
jest.mock('react-native/Libraries/Animated/AnimatedMock', () =>
  jest.requireActual('react-native/Libraries/Animated/AnimatedImplementation'),
);
jest.mock('react-native/Libraries/Animated/NativeAnimatedModule', () => {
  const startAnimatingNode = (_: number, __: number, to: { toValue: number }, onEnd: (result: object) => void) =>
    onEnd({ finished: true, value: to.toValue, offset: 0 });
  // One by one, as on iPhones.
  const device = { startAnimatingNode, queueAndExecuteBatchedOperations: null };
  const get = (_: object, call: string) => (call in device ? Reflect.get(device, call) : () => {});
  return { __esModule: true, default: new Proxy(device, { get }) };
});
