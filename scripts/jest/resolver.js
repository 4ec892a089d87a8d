// A facility of the device has up to three forms: tests take the one made for them, else the browser's.
const fs = require('node:fs');
const base = require(require('jest-expo/android/jest-preset.js').resolver);

module.exports = (request, options) => {
  const found = base(request, options);
  const own = /^(.*\/src\/platform\/(?:[^/]+\/)?[^/.]+)(\.tsx?)$/.exec(found);
  if (!own || /\.tsx?$/.test(request)) return found;
  return [`${own[1]}.jest${own[2]}`, `${own[1]}.web${own[2]}`, found].find((file) => fs.existsSync(file));
};
