const { readFileSync } = require('node:fs');
const { join } = require('node:path');

const settings = readFileSync(join(__dirname, '../src/common/settings.ts'), 'utf8');
const [services = ''] = /export const services = \{.*?\n\};/s.exec(settings) ?? [];
const serviceNames = services.match(/EXPO_PUBLIC_\w+/g) ?? [];

/**
 * Whether a build is for the real services: it names them all. One that names none is for the sample school, and one
 * that names some would send requests, with people's tokens, to the phone itself.
 */
function checkServices(env) {
  const missing = serviceNames.filter((name) => !env[name]);
  if (!serviceNames.length) throw new Error('src/common/settings.ts names no services');
  if (missing.length && missing.length < serviceNames.length) throw new Error(`This build lacks ${missing.join(', ')}`);
  return !missing.length;
}

module.exports = { serviceNames, checkServices };
