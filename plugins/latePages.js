const { cpSync, readFileSync, writeFileSync } = require('node:fs');
const { dirname, join } = require('node:path');
const { withDangerousMod, withPodfileProperties } = require('expo/config-plugins');

const name = 'react-native-pager-view';
const path = `vendor/${name}`;

const mends = [
  // The former pager's delegate dies with it, which counted as none yet: this one then forwarded to itself.
  ['scrollDelegate.originalDelegate == nil', 'collectionView.delegate !== scrollDelegate'],
  // What sets a pager up belongs to it, so that each new one is set up, too.
  ['\n    .id(props.children.count)', ''],
  ['\n    .onChange(', '\n    .id(props.children.count)\n    .onChange('],
  // While pages change, two could get one number, which ends the app before iOS 18.
  [
    `ForEach(props.children) { child in
        if let index = props.children.firstIndex(of: child) {
          RepresentableView(view: child.view)
            .tag(index)
        }
      }`,
    `ForEach(Array(props.children.enumerated()), id: \\.element.id) { index, child in
        RepresentableView(view: child.view).tag(index)
      }`,
  ],
];

/**
 * When pages come later, the library builds a new pager on iPhones, which could end the app and was swipeable when it
 * shouldn't be. So they build a mended copy: the library itself comes back with each install.
 */
module.exports = (config) => {
  withDangerousMod(config, [
    'ios',
    async (mod) => {
      const copy = join(mod.modRequest.platformProjectRoot, path);
      cpSync(dirname(require.resolve(`${name}/package.json`)), copy, { recursive: true });
      const file = join(copy, 'ios/PagerView.swift');
      let source = readFileSync(file, 'utf8');
      for (const [old, mended] of mends) {
        if (!source.includes(old)) throw new Error(`${name} has changed: ${file} lacks ${old}`);
        source = source.replace(old, mended);
      }
      writeFileSync(file, source);
      return mod;
    },
  ]);
  // What is named here is linked first, and the library of the same name then left out.
  withPodfileProperties(config, (mod) => {
    mod.modResults['apple.extraPods'] = JSON.stringify([{ name, path }]);
    return mod;
  });
  return config;
};
