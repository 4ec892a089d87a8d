import { eventBus } from './eventBus';

test('listeners hear their own event in turn, once or until they stop', () => {
  const heard: string[] = [];
  const stop = eventBus.subscribe('expanded.image', ({ uri }) => heard.push(`a ${uri}`));
  eventBus.once('expanded.image', ({ uri }) => {
    heard.push(`b ${uri}`);
    if (uri === '1') eventBus.emit('expanded.image', { expanded: false, uri: '2' });
  });
  eventBus.emit('save.image', {});
  eventBus.emit('expanded.image', { expanded: true, uri: '1' });
  stop();
  eventBus.emit('expanded.image', { expanded: true, uri: '3' });
  expect(heard).toEqual(['a 1', 'b 1', 'a 2']);
});
