import { Platform as toolkit } from 'react-native';

type OS = 'android' | 'ios' | 'web';

const OS = (toolkit.OS === 'ios' ? 'ios' : 'android') as OS;

/** Known as soon as modules load, and the same for as long as the app runs. */
export const Platform = {
  OS,
  isPad: toolkit.OS === 'ios' && toolkit.isPad,
  isTV: toolkit.isTV,
  select: <T>(by: { [system in OS]?: T }): T | undefined => by[OS],
};
