const rounds = 5;

/** A slow mobile connection: 1.6 Mbit/s with a latency of 150 ms. */
const slowLine = {
  offline: false,
  latency: 150,
  downloadThroughput: 1.6e6 / 8,
  uploadThroughput: 0.75e6 / 8,
};

/** Opens the app with an empty cache and waits for the home page. */
async function visit({ address, newPhone }) {
  const page = await newPhone();
  const line = await page.context().newCDPSession(page);
  await line.send('Network.enable');
  await line.send('Network.emulateNetworkConditions', slowLine);
  const code = new Set();
  let size = 0;
  line.on('Network.responseReceived', ({ requestId, type }) => {
    if (type === 'Document' || type === 'Script') code.add(requestId);
  });
  line.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (code.has(requestId)) size += encodedDataLength / 1024;
  });
  const began = performance.now();
  await page.goto(address, { waitUntil: 'commit' });
  await page.waitForFunction(() => document.body.textContent.includes('自取'));
  const took = performance.now() - began;
  await page.context().close();
  return { took, size };
}

export async function measureStart({ median, ...phones }) {
  console.log('Measuring: the start on a slow line');
  const visits = [];
  for (let round = 0; round < rounds; round += 1) visits.push(await visit(phones));
  return {
    'Code until home is drawn, gzipped': {
      value: median(visits.map(({ size }) => size)),
      unit: 'KB',
    },
    'Start to home on a slow line': { value: median(visits.map(({ took }) => took)), unit: 'ms' },
  };
}
