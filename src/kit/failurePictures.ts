/** Pictures that are shown without a connection, too. */
export const failurePictures = {
  offline: require('../../assets/img/failure/offline.png'),
  failed: require('../../assets/img/failure/failed.png'),
};
