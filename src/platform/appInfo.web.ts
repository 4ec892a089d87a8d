import Constants from 'expo-constants';
import { device } from '@/platform/pretend/pretend';

export const version = Constants.expoConfig?.version ?? '0.0.0';
export const build = '0';

export const isNewerInStore = async () => device.update;
