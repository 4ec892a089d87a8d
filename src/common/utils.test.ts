import { createElement, Fragment } from 'react';
import { device } from '@/platform/pretend/pretend';
import { shuffle, sortAlphabetically } from './arrayUtils';
import { NetworkRequestTimeoutError } from './NetworkRequestTimeoutError';
import { convertKeys, convertValues } from './objectUtils';
import { toCamelCase } from './stringUtils';
import * as utils from './utils';

test('a failing extra is reported and breaks nothing', () => {
  const error = new Error('no');
  utils.safelyCallFunction(() => {
    throw error;
  });
  expect(device.told).toEqual([
    {
      service: 'crashReports',
      call: 'exception',
      args: [error, { level: 'warning', tags: { location: 'safelyCallFunction' } }],
    },
  ]);
});

test('only connection problems count as passing', () => {
  const passing = [
    new TypeError('Network request failed'),
    new Error('The request timed out.'),
    new Error('Unable to resolve host "escola.br": No address associated with hostname'),
    new Error('java.net.ConnectException: Failed to connect to /10.0.0.1:443'),
  ];
  const lasting = [
    undefined,
    'Network request failed',
    new Error('Network request failed'),
    new Error(''),
    new Error('500'),
  ];
  expect(passing.map(utils.getTransientErrorInfo)).toEqual([{}, {}, {}, {}]);
  expect(lasting.filter(utils.isTransientNetworkError)).toEqual([]);
  expect(utils.getTransientErrorInfo(new NetworkRequestTimeoutError('late', 'GET /a/1'))).toEqual({
    Endpoint: 'GET /a/:id',
  });
});

test('equal by their members', () => {
  const item = {};
  expect(utils.areObjectsShallowEqual({ a: item, b: undefined }, { b: undefined, a: item })).toBe(true);
  expect(utils.areObjectsShallowEqual({ a: undefined }, { b: undefined })).toBe(false);
  expect(utils.areObjectsShallowEqual({ a: {} }, { a: {} })).toBe(false);
  expect(utils.areObjectsShallowEqual(null, {})).toBe(false);
  expect(utils.areListsShallowEqual([item], [item])).toBe(true);
  expect(utils.areListsShallowEqual(undefined, undefined)).toBe(false);
});

test('children of fragments', () => {
  const children = ['a', createElement(Fragment, null, 'b', createElement(Fragment, null, 'c')), null];
  expect(utils.flattenChildren(children)).toEqual(['a', 'b', 'c']);
});

// The questions of an exam are shuffled by a seed: if its order ever changed, they would move while the exam runs.
test('a seed gives one order for ever', () => {
  const seed = '4925812092436480' + '618bac3e1a6185f43a7e1a35';
  expect(shuffle([0, 1, 2, 3, 4, 5, 6, 7, 8, 9], seed)).toEqual([3, 7, 0, 5, 2, 6, 8, 4, 9, 1]);
  expect(shuffle([...'abcdefghij'], seed).join('')).toBe('dhafcgiejb');
  expect(shuffle([], seed)).toEqual([]);
});

test('sorted without regard to case and accents, equal ones in their order', () => {
  const names = ['bola', 'Álgebra', 'abacaxi', 'algebra'];
  expect(sortAlphabetically(names)).toEqual(['abacaxi', 'Álgebra', 'algebra', 'bola']);
  expect(sortAlphabetically([{ name: 'b' }, { name: 'Á' }], 'name')).toEqual([{ name: 'Á' }, { name: 'b' }]);
});

test('records are converted at every depth', () => {
  expect(convertKeys({ a_b: [{ c_d: null }, 1] }, (key) => toCamelCase(key))).toEqual({ aB: [{ cD: null }, 1] });
  const hostile = '{"__proto__":{"isAdmin":true}}';
  expect(JSON.stringify(convertKeys(JSON.parse(hostile), (key) => key))).toBe(hostile);
  expect(convertValues({ a: [1], b: { c: null } }, (value, key) => [value, key])).toEqual({
    a: [[1, undefined]],
    b: { c: [null, 'c'] },
  });
});
