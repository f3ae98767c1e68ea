const { offline, failed } = require('../../assets/img/failure/inline.json');

/** Pictures that are shown without a connection, too. */
export const failurePictures = { offline: { uri: offline }, failed: { uri: failed } };
