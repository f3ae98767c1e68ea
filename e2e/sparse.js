/** Runs journeys on a server that leaves out everything optional. */
process.env.APP_ADDRESS = process.env.SPARSE_ADDRESS ?? '';
