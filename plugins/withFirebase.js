const { existsSync } = require('node:fs');
const { join } = require('node:path');
const { withAppDelegate, withPlugins, withPodfileProperties } = require('expo/config-plugins');

const android = 'google-services.json';
const ios = 'GoogleService-Info.plist';

const begin = 'FirebaseApp.configure()';
const launch = 'return super.application(application, didFinishLaunching';

/** Starts Firebase. Its own plugin looks for a line that apps had before Expo 58, and only warns when it finds none. */
const withBeginning = (config) =>
  withAppDelegate(config, (project) => {
    const { contents } = project.modResults;
    if (contents.includes(begin)) return project;
    if (!contents.includes(launch)) throw new Error('The AppDelegate has changed: where is Firebase to begin?');
    project.modResults.contents = contents.replace(launch, `${begin}\n    ${launch}`);
    return project;
  });

/**
 * Firebase is off until both files of keys lie beside app.json. The plugin of the performance package stays out: with
 * it Firebase notes the address of every request, and some hold e-mails or codes. Measures that we name need no plugin.
 */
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
      ios: {
        ...linked.ios,
        googleServicesFile: ios,
        infoPlist: { ...linked.ios?.infoPlist, firebase_performance_instrumentation_enabled: false },
      },
    },
    ['@react-native-firebase/app', '@react-native-firebase/crashlytics', withBeginning],
  );
};
