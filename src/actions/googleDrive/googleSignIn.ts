import { logError } from '@/common/reports/log';
import { outsideServices } from '@/common/settings';
import { query } from '@/data/network/address';
import { askGoogleForToken } from '@/data/network/askGoogleForToken';
import { createListeners } from '@/platform/listeners';
import { sha256, token } from '@/platform/random';
import * as credentialStore from '@/platform/storage/credentialStore';
import type { Deferred } from '@/store/deferredActions';
import { googleAuthFail, googleAuthSuccess } from './googleAuth';

/**
 * The authorisation that Google's page was opened for. It is kept on the device, since a cheap phone may end the app
 * behind that page.
 */
interface SignIn {
  memberId: string;
  /** In ms. */
  begunAt: number;
  state: string;
  /** Proves that Google's code was asked for here: whoever catches the redirect can't use it. */
  verifier: string;
}

const name = 'googleSignIn';
const longestMs = 600_000;

/** Undefined until the stored sign-in has been read; null if there is none. */
let pending: SignIn | null | undefined;

async function restore(): Promise<void> {
  if (pending !== undefined) return;
  const stored = await credentialStore.read(name).catch(logError);
  if (pending === undefined) pending = stored ? (JSON.parse(stored) as SignIn) : null;
}

const getPending = (memberId: string | undefined) =>
  pending && pending.memberId === memberId && Date.now() - pending.begunAt < longestMs ? pending : null;

function setPending(signIn: SignIn | null): Promise<unknown> {
  pending = signIn;
  const change = signIn ? credentialStore.write(name, JSON.stringify(signIn)) : credentialStore.remove(name);
  return change.catch(logError);
}

/** Its listeners hear the refresh token that a sign-in has brought, or null if it has brought none. */
const answered = createListeners<[refreshToken: string | null]>();
export const onAnswer = answered.add;

/** Gives the address of the page on which the user lets the app into their Drive. */
export const begin = (): Deferred<Promise<string>> => async (_, getState) => {
  const memberId = getState().user.membershipId;
  // Google's page may be open twice. Both share one sign-in, so that either answer counts.
  await restore();
  const signIn = getPending(memberId) ?? { memberId, begunAt: Date.now(), state: token(), verifier: token() };
  if (signIn !== pending) await setPending(signIn);
  const { state, verifier } = signIn;
  const { clientId, redirectUri } = outsideServices.google;
  const parameters = query({
    client_id: clientId,
    response_type: 'code',
    // Google's page has to ask for the account: on a shared device it may still know the person before.
    prompt: 'select_account consent',
    scope: 'https://www.googleapis.com/auth/drive',
    include_granted_scopes: true,
    access_type: 'offline',
    redirect_uri: redirectUri,
    state,
    code_challenge: await sha256(verifier),
    code_challenge_method: 'S256',
  });
  return `${outsideServices.google.accountsURL}/o/oauth2/v2/auth${parameters}`;
};

/** Reads Google's answer from the address that leads back to the app. An answer for which nobody waits is ignored. */
export const finish =
  (address: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const answer = readAnswer(address);
    await restore();
    const signIn = getPending(getState().user.membershipId);
    if (!signIn || answer?.get('state') !== signIn.state) return;
    void setPending(null);
    // Who refuses comes back without a code.
    const code = answer.get('code');
    const refreshToken = code && (await exchange(code, signIn.verifier).catch(() => null));
    dispatch(refreshToken ? googleAuthSuccess(refreshToken) : googleAuthFail());
    answered.tell(refreshToken || null);
  };

/**
 * Ends the sign-in without an answer: whoever has closed Google's page comes back to the app without one. A sign-in
 * that has its answer ends by itself, however slow the line is.
 */
export const giveUp = (): Deferred<void> => (dispatch) => {
  if (!pending) return;
  void setPending(null);
  dispatch(googleAuthFail());
  answered.tell(null);
};

async function exchange(code: string, verifier: string) {
  const { redirectUri } = outsideServices.google;
  const grant = { grant_type: 'authorization_code', code, code_verifier: verifier, redirect_uri: redirectUri } as const;
  return (await askGoogleForToken(grant)).refreshToken;
}

/** The query of an address that is the app's own redirect address; null for any other. */
function readAnswer(address: string): URLSearchParams | null {
  const [place, answer = ''] = address.split('?');
  return place === outsideServices.google.redirectUri ? new URLSearchParams(answer.replace(/#.*/s, '')) : null;
}
