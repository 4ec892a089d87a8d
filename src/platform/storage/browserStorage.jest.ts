export { holdDevice, prepareStorage } from './browserStorage.ts';
