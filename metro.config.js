const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

// The toolkit's own `fetch` takes an answer that breaks off midway for a whole one on Android, and waits for its
// rest for ever on iPhones.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

const config = getDefaultConfig(__dirname);

// Settings become part of the modules that read them, so each set of settings has modules of its own.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify([config.cacheVersion, settings.sort()]);

// In browsers taps go where they go on phones.
const domProps = join(__dirname, 'src/platform/domProps.js');
config.resolver.resolveRequest = (context, name, platform) => {
  const found = context.resolveRequest(context, name, platform);
  const isReplaced =
    name.endsWith('modules/createDOMProps') && platform === 'web' && context.originModulePath !== domProps;
  return isReplaced ? { type: 'sourceFile', filePath: domProps } : found;
};

// A module runs when something of it is first used, so a start pays only for what it shows.
config.transformer.getTransformOptions = async () => ({
  transform: {
    experimentalImportSupport: true,
    inlineRequires: true,
    // These must have run before anything else: the toolkit's own start, and what it leaves behind for others.
    nonInlinedRequires: [
      'React',
      'react',
      'react/jsx-dev-runtime',
      'react/jsx-runtime',
      'react-compiler-runtime',
      'react-native',
      'expo',
    ],
  },
});

module.exports = config;
