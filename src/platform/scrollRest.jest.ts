export * from './scrollRest.ts';
