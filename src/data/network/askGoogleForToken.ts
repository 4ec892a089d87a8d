import { outsideServices } from '@/common/settings';
import { fields, optional, text } from '@/model/adapters/readers';
import { jsonXhr } from './xhr';

type Grant =
  | { grant_type: 'authorization_code'; code: string; code_verifier: string; redirect_uri: string }
  | { grant_type: 'refresh_token'; refresh_token: string };

/** Exchanges a grant of the user for tokens of their Drive. */
export async function askGoogleForToken(grant: Grant) {
  const { clientId, clientSecret } = outsideServices.google;
  const body = new URLSearchParams({
    client_id: clientId,
    // Only the clients of some platforms have one.
    ...(clientSecret && { client_secret: clientSecret }),
    ...grant,
  });
  const read = fields(
    await jsonXhr('https://www.googleapis.com/oauth2/v4/token', {
      method: 'POST',
      headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
      body: body.toString(),
    }),
  );
  return { accessToken: read('access_token', optional(text)), refreshToken: read('refresh_token', optional(text)) };
}
