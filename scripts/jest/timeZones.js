const ReactNativeEnvironment = require('@react-native/jest-preset/jest/react-native-env.js');

/** Tests hold a copy of `process.env`: a time zone set there never reaches the clock, one set out here does. */
module.exports = class extends ReactNativeEnvironment {
  async setup() {
    await super.setup();
    this.deviceZone = process.env.TZ;
    this.global.setTimeZone = (zone) => {
      process.env.TZ = zone;
    };
  }

  async teardown() {
    if (this.deviceZone === undefined) delete process.env.TZ;
    else process.env.TZ = this.deviceZone;
    await super.teardown();
  }
};
