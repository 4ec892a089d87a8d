const worker = require('@expo/metro-config/build/transform-worker/transform-worker');

/** A font names up to 7,000 icons, and a screen draws few. As one text, they cost nothing until an icon is drawn. */
const packed = (glyphs) => `const text = ${JSON.stringify(
  `;${Object.entries(glyphs)
    .map((one) => one.join(':'))
    .join(';')};`,
)};
module.exports = new Proxy({}, {
  get(found, name) {
    if (typeof name !== 'string' || name in found) return found[name];
    const at = text.indexOf(';' + name + ':');
    return (found[name] = at < 0 ? undefined : Number.parseInt(text.slice(at + name.length + 2), 10));
  },
  has(found, name) {
    return this.get(found, name) !== undefined;
  },
});`;

module.exports = {
  ...worker,
  transform: (config, root, file, data, options) =>
    file.includes('/glyphmaps/')
      ? worker.transform(config, root, file.replace(/json$/, 'js'), Buffer.from(packed(JSON.parse(data))), options)
      : worker.transform(config, root, file, data, options),
};
