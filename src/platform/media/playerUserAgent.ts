import { Platform } from '../Platform';

/** On Android some video players refuse a web view. So ours pretends to be Safari on an iPhone. */
export const playerUserAgent = Platform.select({
  android:
    'Mozilla/5.0 (iPhone; CPU iPhone OS 11_0 like Mac OS X) AppleWebKit/604.1.38 (KHTML, like Gecko) Version/11.0 Mobile/15A372 Safari/604.1',
});
