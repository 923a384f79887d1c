const { getDefaultConfig, mergeConfig } = require('@react-native/metro-config');

module.exports = (async () => {
  const { settingsFile } = await import('./tools/settings.mjs');
  const settings = settingsFile();
  return mergeConfig(getDefaultConfig(__dirname), {
    resolver: {
      resolveRequest: (context, name, platform) =>
        name === '#settings'
          ? { type: 'sourceFile', filePath: settings }
          : context.resolveRequest(context, name, platform),
    },
  });
})();
