/** Replaces all bundled pictures. React Native refers to them by numbers. */
module.exports = 1;
