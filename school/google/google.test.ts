import { openSchool } from '../testing';
import { findFiles } from './driveFiles';

const notFolders = "trashed = false AND mimeType != 'application/vnd.google-apps.folder'";

it.each([
  [notFolders, 120],
  [`${notFolders} and name contains 'd\\'água'`, 2],
  [`${notFolders} and name contains '1\\\\2'`, 1],
  [`${notFolders} and name contains 'sal and pimenta'`, 0],
  [`${notFolders} and name contains 'd'água'`, undefined],
  [`${notFolders} and name contains 'pasta\\'`, undefined],
])('finds files as Google does: %s', (query, count) => expect(findFiles(query)?.length).toBe(count));

it('gives tokens to whoever asked for the code, once', async () => {
  const { call, fetch } = openSchool();
  const challenge = 'ungWv48Bz-pBQUDeXa4iI7ADYaOWF3qctBD_YfIAFa0'; // of "abc"
  const asked = `redirect_uri=tavrin://google-auth&response_type=code&state=s&code_challenge=${challenge}`;
  const getCode = async () => {
    const { body } = await call('GET', `/google/o/oauth2/v2/auth?${asked}`);
    return /code=([^"&]+)/.exec(body)?.[1];
  };
  const exchange = async (verifier: string, code?: string) => {
    const form = `grant_type=authorization_code&code=${code}&code_verifier=${verifier}`;
    const { status } = await fetch(
      new Request('http://school.test/google/oauth2/v4/token', { method: 'POST', body: form }),
    );
    return status;
  };
  const code = await getCode();
  expect(await exchange('abc', code)).toBe(200);
  expect(await exchange('abc', code)).toBe(400);
  expect(await exchange('guess', await getCode())).toBe(400);
});
