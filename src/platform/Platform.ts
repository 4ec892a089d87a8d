import { Platform as toolkit } from 'react-native';

type OS = 'android' | 'ios' | 'web';

const OS = (toolkit.OS === 'ios' ? 'ios' : 'android') as OS;

/** Fixed for the run, and readable while modules load. */
export const Platform = {
  OS,
  isPad: toolkit.OS === 'ios' && toolkit.isPad,
  isTV: toolkit.isTV,
  select: <T>(by: { [system in OS]?: T }): T | undefined => by[OS],
};
