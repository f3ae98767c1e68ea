/** Stands for every picture inside the app: React Native knows them by a number. */
module.exports = 1;
