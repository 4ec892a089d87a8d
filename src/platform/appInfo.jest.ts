import { device } from '@/platform/pretend/pretend';

export const version = '8.0.0';
export const build = '800';

export const isNewerInStore = async () => device.update;
