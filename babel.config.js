module.exports = (api) => {
  const inTests = api.env('test');
  return {
    presets: ['babel-preset-expo'],
    plugins: inTests ? ['@babel/plugin-transform-dynamic-import'] : ['./scripts/runningPlatform.js'],
  };
};
