const { default: Sequencer } = require('@jest/test-sequencer');

/** These take minutes. */
const isLong = /missingFields|wrongAnswers|looks|interrupted/;
const isJourney = /[\\/]e2e[\\/]/;

const rankOf = ({ path }) => (isLong.test(path) ? 0 : isJourney.test(path) ? 1 : 2);

/** Starts the longest files first, so that no worker is left with one of them at the end. */
module.exports = class LongestFirst extends Sequencer {
  sort(tests) {
    return super.sort(tests).toSorted((one, other) => rankOf(one) - rankOf(other));
  }
};
