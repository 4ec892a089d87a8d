import { Platform } from '../Platform';

/** On Android some players refuse what says to be a web view. */
export const playerUserAgent = Platform.select({
  android:
    'Mozilla/5.0 (iPhone; CPU iPhone OS 11_0 like Mac OS X) AppleWebKit/604.1.38 (KHTML, like Gecko) Version/11.0 Mobile/15A372 Safari/604.1',
});
