/** The same journeys, with a server that answers as little as it may. */
process.env.APP_ADDRESS = process.env.SPARSE_ADDRESS;
