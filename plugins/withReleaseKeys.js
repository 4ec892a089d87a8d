const { withAppBuildGradle } = require('expo/config-plugins');
const { checkServices } = require('../scripts/checkServices');

/**
 * The build reads the key from its environment, so that no password lies in the project. Debug builds run these lines,
 * too, but need no key. Without one the file's name is an explanation: a release build looks for that file, and fails.
 */
const key = `
        release {
            storeFile = file(System.getenv('ANDROID_KEY_FILE') ?: 'ANDROID_KEY_FILE is missing')
            storePassword = System.getenv('ANDROID_KEY_PASSWORD')
            keyAlias = System.getenv('ANDROID_KEY_ALIAS')
            keyPassword = System.getenv('ANDROID_KEY_PASSWORD')
        }`;
const keys = 'signingConfigs {';
const withDebugKey = /(buildTypes \{.*?release \{.*?signingConfig signingConfigs\.)debug/s;

/** Sets the number that both stores want higher each time, and for the real services our own key, not the debug one. */
module.exports = (config) => {
  const { RELEASE_NUMBER: number = '1', APPLE_TEAM_ID: appleTeamId } = process.env;
  if (!/^[1-9]\d*$/.test(number)) throw new Error(`RELEASE_NUMBER is "${number}", and not a whole number`);
  const numbered = {
    ...config,
    android: { ...config.android, versionCode: Number(number) },
    ios: { ...config.ios, buildNumber: number, appleTeamId },
  };
  if (!checkServices(process.env)) return numbered;
  return withAppBuildGradle(numbered, (project) => {
    const { contents } = project.modResults;
    if (contents.includes(key)) return project;
    if (!contents.includes(keys) || !withDebugKey.test(contents)) throw new Error('Where does build.gradle sign now?');
    project.modResults.contents = contents.replace(withDebugKey, '$1release').replace(keys, keys + key);
    return project;
  });
};
