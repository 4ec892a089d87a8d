const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');
const { checkServices } = require('../scripts/checkServices');

/** The sample school answers by `http` alone. Android's release builds ask no such address unless this allows it. */
module.exports = (config) => {
  if (checkServices(process.env)) return config;
  return withAndroidManifest(config, (project) => {
    const { $: application } = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults);
    application['android:usesCleartextTraffic'] = 'true';
    return project;
  });
};
