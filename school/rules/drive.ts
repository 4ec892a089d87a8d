import type { Context } from 'hono';

import { driveId } from '../content/ids';
import { Refusal } from '../http';

/** Exports go to the caller's Drive, so they need the caller's leave to write there. */
export const needDriveToken = (c: Context): void => {
  if (!c.req.header('X-Google-Drive-Access-Token')) throw new Refusal(400, { error: 'google_drive_token_missing' });
};

export const driveAddress = (id: string): string => `https://docs.google.com/document/d/${driveId(id)}`;
