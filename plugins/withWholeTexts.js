const { AndroidConfig, withAndroidStyles } = require('expo/config-plugins');

const { assignStylesValue, getAppThemeGroup } = AndroidConfig.Styles;

/**
 * Android 15 and later break the lines of a text by the shapes of its letters, but the toolkit measures them by their
 * widths. Where the two differ, the last words would be cut off. React Native 0.89 mends it.
 */
module.exports = (config) =>
  withAndroidStyles(config, (project) => {
    const item = { name: 'android:useBoundsForWidth', value: 'false', targetApi: '35' };
    project.modResults = assignStylesValue(project.modResults, { add: true, parent: getAppThemeGroup(), ...item });
    return project;
  });
