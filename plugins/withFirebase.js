const { existsSync } = require('node:fs');
const { join } = require('node:path');
const { withPlugins, withPodfileProperties } = require('expo/config-plugins');

const android = 'google-services.json';
const ios = 'GoogleService-Info.plist';

/** Its services are off until both files of keys lie beside app.json. */
module.exports = (config) => {
  // Firebase's libraries for iPhones link in no other way.
  const linked = withPodfileProperties(config, (podfile) => {
    podfile.modResults['ios.useFrameworks'] = 'dynamic';
    return podfile;
  });
  const { projectRoot } = config._internal;
  if (![android, ios].every((file) => existsSync(join(projectRoot, file)))) return linked;
  return withPlugins(
    {
      ...linked,
      android: { ...linked.android, googleServicesFile: android },
      ios: { ...linked.ios, googleServicesFile: ios },
    },
    ['@react-native-firebase/app', '@react-native-firebase/crashlytics', '@react-native-firebase/perf'],
  );
};
