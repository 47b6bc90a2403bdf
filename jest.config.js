const preset = require('jest-expo/jest-preset');

module.exports = {
  preset: 'jest-expo',
  testEnvironment: './test/env.js',
  resolver: './test/resolver.js',
  setupFilesAfterEnv: ['./test/setup.js'],
  moduleNameMapper: {
    ...preset.moduleNameMapper,
    '^@/(.*)$': '<rootDir>/src/$1',
    '^@standin/(.*)$': '<rootDir>/standin/$1',
  },
  testPathIgnorePatterns: ['/node_modules/', '/dist/', '/test/browser/'],
  transformIgnorePatterns: preset.transformIgnorePatterns.map((pattern) =>
    pattern.replace('(.pnpm|', '(.pnpm|@shopify|nitro-core|'),
  ),
};
