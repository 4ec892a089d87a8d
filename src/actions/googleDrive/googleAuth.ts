// What the store hears while somebody lets the app into their Google Drive. `googleSignIn` tells it the outcome.

export const googleAuthRequested = () => ({ type: 'GOOGLE_AUTH_REQUESTED' }) as const;

export const googleAuthSuccess = (refreshToken: string) => ({ type: 'GOOGLE_AUTH_SUCCESS', refreshToken }) as const;

export const googleAuthFail = () => ({ type: 'GOOGLE_AUTH_FAIL' }) as const;

export const googleAuthResetNotification = () => ({ type: 'GOOGLE_AUTH_FAIL_RESET_NOTIFICATION' }) as const;
