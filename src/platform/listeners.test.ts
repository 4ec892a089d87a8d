/*
 * Checks the order in which listeners are called, and how a fault, a removal or an accepted offer
 * changes it.
 */
import { createListeners } from './listeners';

it('runs all listeners in order, but those that ended meanwhile; a fault is told and stops nobody', async () => {
  // Keeps the reported fault from becoming a real unhandled rejection, which could fail the test.
  const rejected = jest.spyOn(Promise, 'reject').mockImplementation(() => new Promise(() => {}));
  const heard: string[] = [];
  const { add, tell } = createListeners<[string]>();
  add((word) => {
    heard.push(`first ${word}`);
    // The constant is set further down, but this runs only at `tell`, when it has its value.
    stopThird();
    throw new Error('broken');
  });
  add((word) => heard.push(`second ${word}`));
  const stopThird = add((word) => heard.push(`third ${word}`));
  tell('a');
  expect(heard).toEqual(['first a', 'second a']);
  expect(rejected).toHaveBeenCalledWith(new Error('broken'));
});

it('offers to the newest first, until one takes it', () => {
  const asked: string[] = [];
  const { add, offer } = createListeners<[], boolean>();
  const listen = (name: string, takes: boolean) =>
    add(() => {
      asked.push(name);
      return takes;
    });
  listen('screen', true);
  listen('dialog', true);
  const stop = listen('menu', false);
  expect([offer(), asked]).toEqual([true, ['menu', 'dialog']]);
  stop();
  // Only "dialog" is added: "menu" has ended, and "screen" is not reached.
  expect([offer(), asked]).toEqual([true, ['menu', 'dialog', 'dialog']]);
});
