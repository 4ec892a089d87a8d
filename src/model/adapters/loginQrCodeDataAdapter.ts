import type { LoginQrCodeData } from '@/model/records/people';
import { fields, mapOf, wallClock } from './readers';

export const loginQrCodeDataAdapter = {
  fromRemote: (json: unknown): LoginQrCodeData =>
    mapOf((entry) => ({ createdAt: fields(entry)('created_at', wallClock) }))(json),
};
