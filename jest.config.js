const journeys = {
  displayName: 'journeys',
  testEnvironment: 'node',
  roots: ['<rootDir>/e2e'],
  moduleNameMapper: { '^#/(.*)$': '<rootDir>/src/$1' },
};

/** Checks of the code run on the simulated phone; journeys drive the built app in a real browser. */
module.exports = {
  testSequencer: '<rootDir>/src/testing/sequencer.js',
  projects: [
    {
      displayName: 'app',
      preset: 'jest-expo/android',
      roots: ['<rootDir>/src', '<rootDir>/server'],
      // Time stands still until a test advances it, so that no result depends on the machine's speed.
      fakeTimers: {
        enableGlobally: true,
        now: Date.parse('2026-12-23T12:00:00+08:00'),
        doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'],
      },
      setupFiles: ['<rootDir>/src/testing/phone.ts'],
      setupFilesAfterEnv: ['<rootDir>/src/testing/setup.ts'],
      resolver: '<rootDir>/src/testing/resolver.js',
      transformIgnorePatterns: [
        'node_modules/(?!((jest-)?react-native|@react-native(-community)?|expo(nent)?|@expo(nent)?/.*|@react-navigation/.*|react-native-.*|mobx|mobx-react-lite|standard-navigation|yoga-layout)/?)',
      ],
    },
    journeys,
    {
      ...journeys,
      displayName: 'sparse',
      setupFiles: ['<rootDir>/e2e/sparse.js'],
      // How fast the app is, and how it looks, is no matter of answers.
      testPathIgnorePatterns: ['looks', 'speed', 'downloads'],
    },
  ],
};
