const { readFileSync } = require('node:fs');
const { join } = require('node:path');

const settings = readFileSync(join(__dirname, '../src/common/settings.ts'), 'utf8');
const [services = ''] = /export const services = \{.*?\n\};/s.exec(settings) ?? [];
const names = services.match(/EXPO_PUBLIC_\w+/g) ?? [];

/**
 * A build that names no service is for the sample school. One that names some but not all would send requests, with
 * people's tokens, to the phone itself.
 */
module.exports = function checkServices(env) {
  const missing = names.filter((name) => !env[name]);
  if (!names.length) throw new Error('src/common/settings.ts names no services');
  if (missing.length && missing.length < names.length) throw new Error(`This build lacks ${missing.join(', ')}`);
};
