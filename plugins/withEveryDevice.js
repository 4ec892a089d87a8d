const { withAndroidManifest } = require('expo/config-plugins');

const notNeeded = ['android.hardware.camera', 'android.hardware.camera.autofocus', 'android.hardware.touchscreen'];

/** The store hides an app from devices without what it seems to need. Many Chromebooks have no camera at their back. */
module.exports = (config) =>
  withAndroidManifest(config, (project) => {
    project.modResults.manifest['uses-feature'] = notNeeded.map((name) => ({
      $: { 'android:name': name, 'android:required': 'false' },
    }));
    return project;
  });
