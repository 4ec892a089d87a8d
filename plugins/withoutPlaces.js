const { withGradleProperties, withPodfile } = require('expo/config-plugins');

const key = 'onesignal.disableLocation';
const line = "ENV['ONESIGNAL_DISABLE_LOCATION'] = 'true'\n";

/** Leaves out the push service's code that finds out where a person is. As soon as it is there, Apple asks what for. */
module.exports = (config) => {
  const onAndroid = withGradleProperties(config, (project) => {
    const others = project.modResults.filter((one) => one.key !== key);
    project.modResults = [...others, { type: 'property', key, value: 'true' }];
    return project;
  });
  return withPodfile(onAndroid, (project) => {
    const { contents } = project.modResults;
    if (!contents.includes(line)) project.modResults.contents = line + contents;
    return project;
  });
};
