const { checkServices } = require('./checkServices');

/** Variables of the computer that builds. None begins with EXPO_PUBLIC_: such settings are written into the app. */
const needed = {
  android: ['RELEASE_NUMBER', 'ANDROID_KEY_FILE', 'ANDROID_KEY_ALIAS', 'ANDROID_KEY_PASSWORD'],
  // Apple's own tools ask for a missing key.
  ios: ['RELEASE_NUMBER'],
};

/** Ends a phone's release build for the real services that has no number, or no key. */
module.exports = function checkRelease(env, { platform, dev }) {
  if (dev || !checkServices(env)) return;
  const missing = (needed[platform] ?? []).filter((name) => !env[name]);
  if (missing.length) throw new Error(`This release lacks ${missing.join(', ')}: see docs/release.md`);
};
