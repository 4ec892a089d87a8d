const { checkServices } = require('./checkServices');

/** Of the computer that builds, never of the app: so no name begins as the settings do, which are written into it. */
const needed = {
  android: ['RELEASE_NUMBER', 'ANDROID_KEY_FILE', 'ANDROID_KEY_ALIAS', 'ANDROID_KEY_PASSWORD'],
  // The system's own tools ask for a missing key.
  ios: ['RELEASE_NUMBER'],
};

/** Ends a phone's release build for the real services that has no number, or no key. */
module.exports = function checkRelease(env, { platform, dev }) {
  if (dev || !checkServices(env)) return;
  const missing = (needed[platform] ?? []).filter((name) => !env[name]);
  if (missing.length) throw new Error(`This release lacks ${missing.join(', ')}: see docs/release.md`);
};
