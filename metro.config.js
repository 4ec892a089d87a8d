const { subscribe } = require('node:diagnostics_channel');
const { readFileSync } = require('node:fs');
const { getDefaultConfig } = require('expo/metro-config');
const checkRelease = require('./scripts/checkRelease');
const { checkServices } = require('./scripts/checkServices');

checkServices(process.env);

const config = getDefaultConfig(__dirname);
config.resolver.assetExts.push('wasm');
config.transformerPath = require.resolve('./scripts/transform.js');
// A changed transformer takes nothing from the cache, which the old one has filled.
config.cacheVersion = readFileSync(config.transformerPath, 'utf8');

// A start runs the modules that it needs. Each other one waits until something of it is first used.
config.transformer.getTransformOptions = async (_, build) => {
  checkRelease(process.env, build);
  return { transform: { experimentalImportSupport: true, inlineRequires: true } };
};

// The database of the page shares memory with a worker, which a browser allows only to an isolated page. The page of
// `expo start --web` does not come through `server.enhanceMiddleware`.
subscribe('http.server.request.start', ({ response }) => {
  response.setHeader('Cross-Origin-Opener-Policy', 'same-origin');
  response.setHeader('Cross-Origin-Embedder-Policy', 'credentialless');
});

module.exports = config;
