import { findChromium } from '../../scripts/setup.mjs';

process.env.CHROMIUM_PATH = findChromium();

/** Tests that drive the built client in Chromium against a stand-in of their own. */
export default {
  rootDir: '../..',
  roots: ['<rootDir>/test/browser'],
  testEnvironment: 'node',
  transform: {
    '\\.[jt]sx?$': [
      'babel-jest',
      { presets: ['babel-preset-expo'], caller: { name: 'metro', platform: 'web' } },
    ],
  },
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1', '^@standin/(.*)$': '<rootDir>/standin/$1' },
  testTimeout: 60_000,
  maxWorkers: 3,
};
