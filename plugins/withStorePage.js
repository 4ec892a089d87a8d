/** On an iPhone, the package that looks for a newer version finds the app's page in the store by its id and country. */
module.exports = (config) => {
  const page = process.env.EXPO_PUBLIC_APP_STORE_URL ?? '';
  const id = /\/id(\d+)/.exec(page)?.[1];
  if (!id) return config;
  const country = /apple\.com\/(\w\w)\//.exec(page)?.[1] ?? 'br';
  const infoPlist = { ...config.ios?.infoPlist, AppStoreID: id, AppStoreCountry: country };
  return { ...config, ios: { ...config.ios, infoPlist } };
};
