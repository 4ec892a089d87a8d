import { tell } from '@/platform/pretend/pretend';
import type { Data } from './productAnalytics';

const service = 'productAnalytics';

export const start = (token: string): void => tell(service, 'start', token);
export const identify = (id: string): void => tell(service, 'identify', id);
export const describe = (person: Data): void => tell(service, 'describe', person);
export const addToAll = (data: Data): void => tell(service, 'addToAll', data);
export const time = (event: string): void => tell(service, 'time', event);
export const track = (event: string, data: Data): void => tell(service, 'track', event, data);
export const forget = (): void => tell(service, 'forget');
