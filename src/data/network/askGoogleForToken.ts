import { outsideServices } from '@/common/settings';
import { fields, optional, text } from '@/model/adapters/readers';
import { googleRequest } from './googleRequest';

type Grant =
  | { grant_type: 'authorization_code'; code: string; code_verifier: string; redirect_uri: string }
  | { grant_type: 'refresh_token'; refresh_token: string };

/** Exchanges a grant of the user for tokens of their Drive. */
export async function askGoogleForToken(grant: Grant) {
  const { apiURL, clientId, clientSecret } = outsideServices.google;
  const body = new URLSearchParams({
    client_id: clientId,
    // Google gives a secret only to the client ids of some platforms.
    ...(clientSecret && { client_secret: clientSecret }),
    ...grant,
  });
  const read = fields(
    await googleRequest(`${apiURL}/oauth2/v4/token`, {
      method: 'POST',
      contentType: 'application/x-www-form-urlencoded',
      body: body.toString(),
    }),
  );
  return { accessToken: read('access_token', optional(text)), refreshToken: read('refresh_token', optional(text)) };
}
