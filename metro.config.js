const { readFileSync } = require('node:fs');
const { getDefaultConfig, mergeConfig } = require('@react-native/metro-config');

module.exports = (async () => {
  const { settingsFile } = await import('./tools/settings.mjs');
  const settings = settingsFile();
  return mergeConfig(getDefaultConfig(__dirname), {
    // What Metro keeps from earlier runs holds as long as these two files are the same.
    cacheVersion: ['babel.config.js', 'package-lock.json']
      .map((file) => readFileSync(`${__dirname}/${file}`, 'utf8'))
      .join(),
    resolver: {
      resolveRequest: (context, name, platform) =>
        name === '#settings'
          ? { type: 'sourceFile', filePath: settings }
          : context.resolveRequest(context, name, platform),
    },
  });
})();
