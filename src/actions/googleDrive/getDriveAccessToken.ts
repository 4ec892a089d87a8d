import { RequestError } from '@/common/RequestError';
import { EventLogger, eventServices } from '@/common/reports/EventLogger';
import { safelyCallFunction } from '@/common/utils';
import { askGoogleForToken } from '@/data/network/askGoogleForToken';
import { onChange } from '@/platform/appState';
import { openOutside } from '@/platform/links';
import type { Deferred } from '@/store/deferredActions';
import { googleAuthRequested } from './googleAuth';
import { begin, giveUp, onAnswer } from './googleSignIn';

/** In ms after the return from Google's page. If no answer has come by then, the person has closed the page. */
const PATIENCE = 5000;

/**
 * Gives a token for the person's Drive. Without a consent Google's page opens first; `signal` ends the wait for its
 * answer.
 */
export const getDriveAccessToken =
  (signal?: AbortSignal): Deferred<Promise<string>> =>
  async (dispatch, getState) => {
    const { refreshToken, status } = getState().googleAuth;
    if (refreshToken && status === 'SUCCESS') {
      try {
        return await refresh(refreshToken);
      } catch (error) {
        if (!isConsentOver(error)) throw error;
      }
    }
    dispatch(googleAuthRequested());
    const answer = waitForAnswer(signal, () => dispatch(giveUp()));
    safelyCallFunction(() =>
      EventLogger.logEvent(
        'Joining with google account',
        { 'Status da integração': status },
        { targets: [eventServices.MIXPANEL, eventServices.INTERCOM] },
      ),
    );
    dispatch(begin())
      .then(openOutside)
      .catch(() => dispatch(giveUp()));
    return refresh(await answer);
  };

async function refresh(refreshToken: string): Promise<string> {
  const { accessToken } = await askGoogleForToken({ grant_type: 'refresh_token', refresh_token: refreshToken });
  if (!accessToken) throw new Error('Google gave no access token');
  return accessToken;
}

/** The person took the consent back, or it has run out. */
const isConsentOver = (error: unknown) => error instanceof RequestError && /invalid_grant/.test(error.responseText);

function waitForAnswer(signal: AbortSignal | undefined, onNoAnswer: () => void): Promise<string> {
  return new Promise((resolve, reject) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stops = [
      onAnswer((refreshToken) => {
        end();
        if (refreshToken) resolve(refreshToken);
        else reject(new Error('The access to Google Drive was not granted'));
      }),
      onChange((state) => {
        clearTimeout(timer);
        if (state === 'active') timer = setTimeout(onNoAnswer, PATIENCE);
      }),
    ];
    const abort = () => {
      end();
      reject(new Error('Nobody waits for the access to Google Drive any more'));
    };
    const end = () => {
      clearTimeout(timer);
      for (const stop of stops) stop();
      signal?.removeEventListener('abort', abort);
    };
    signal?.addEventListener('abort', abort);
    if (signal?.aborted) abort();
  });
}
