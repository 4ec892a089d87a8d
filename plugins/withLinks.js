/** Web pages that the app opens itself (src/app/links/deepLinks.ts). Their host lists them, too (docs/release.md). */
const pages = ['/syllabus/', '/chapter', '/homeworks', '/exercise/'];

/** Beside its own schemes, the pages above and Google's answer open the app, if the build names their addresses. */
module.exports = (config) => {
  const { EXPO_PUBLIC_WEB_APP_URL: webApp, EXPO_PUBLIC_GOOGLE_REDIRECT_URI: answer } = process.env;
  const links = [...(webApp ? pages.map((page) => webApp.replace(/\/$/, '') + page) : []), ...(answer ? [answer] : [])];
  const addresses = links.map((link) => new URL(link));
  const onWeb = addresses.filter(({ protocol }) => protocol === 'https:');
  const schemes = addresses.map(({ protocol }) => protocol.slice(0, -1)).filter((scheme) => !/^https?$/.test(scheme));
  if (!onWeb.length && !schemes.length) return config;
  return {
    ...config,
    scheme: [config.scheme, ...schemes],
    android: {
      ...config.android,
      intentFilters: onWeb.map(({ hostname, pathname }) => ({
        action: 'VIEW',
        autoVerify: true,
        category: ['BROWSABLE', 'DEFAULT'],
        data: { scheme: 'https', host: hostname, pathPrefix: pathname },
      })),
    },
    ios: { ...config.ios, associatedDomains: [...new Set(onWeb.map(({ hostname }) => `applinks:${hostname}`))] },
  };
};
