const { default: Sequencer } = require('@jest/test-sequencer');

/** These open every page, some of them a hundred times. */
const visitsEveryPage = /missingFields|wrongAnswers|looks/;
const isJourney = /[\\/]e2e[\\/]/;

const rankOf = ({ path }) => (visitsEveryPage.test(path) ? 0 : isJourney.test(path) ? 1 : 2);

/** Starts the longest files first, so that no worker is left with one of them at the end. */
module.exports = class LongestFirst extends Sequencer {
  sort(tests) {
    return super.sort(tests).toSorted((one, other) => rankOf(one) - rankOf(other));
  }
};
