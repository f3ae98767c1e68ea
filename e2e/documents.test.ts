import { openApp } from './app';

/** A report as a server writes it that leaves its letters to the reader. */
const report = `%PDF-1.4
1 0 obj <</Type /Catalog /Pages 2 0 R>> endobj
2 0 obj <</Type /Pages /Kids [3 0 R] /Count 1>> endobj
3 0 obj <</Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources <</Font <</F 5 0 R>>>>>> endobj
4 0 obj <</Length 44>> stream
BT /F 7 Tf 40 700 Td <68C06D4B62A5544A> Tj ET
endstream endobj
5 0 obj <</Type /Font /Subtype /Type0 /BaseFont /STSong-Light /Encoding /UniGB-UCS2-H /DescendantFonts [6 0 R]>> endobj
6 0 obj <</Type /Font /Subtype /CIDFontType0 /BaseFont /STSong-Light /FontDescriptor 7 0 R /CIDSystemInfo <</Registry (Adobe) /Ordering (GB1) /Supplement 4>>>> endobj
7 0 obj <</Type /FontDescriptor /FontName /STSong-Light /Flags 6>> endobj
trailer <</Root 1 0 R>>`;

test('a document that lacks its Chinese letters can be read, and two fingers enlarge it', async () => {
  const { page, errors } = await openApp();
  await page.route('**/report.pdf', (route) => route.fulfill({ body: report }));
  const address = (path: string) => new URL(path, page.url()).href;
  const path = encodeURIComponent(address('/zlv-static/v1/report.pdf'));
  await page.goto(address(`/pages/protocol/index?path=${path}`));
  await page.getByRole('img', { name: '检测报告' }).waitFor();

  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...across: number[]) => {
    const touchPoints = across.map((x) => ({ x, y: 400 }));
    return session.send('Input.dispatchTouchEvent', { type, touchPoints });
  };
  const pixels = await page.evaluate(() => document.querySelector('canvas')?.width ?? 0);
  await touch('touchStart', 160, 220);
  await touch('touchMove', 130, 250);
  await touch('touchEnd');
  // The page is drawn anew in more detail.
  await page.waitForFunction(
    (before) => Number(document.querySelector('canvas')?.width) > before,
    pixels,
  );
  expect(await page.evaluate(() => document.querySelector('canvas')?.clientWidth)).toBe(780);
  expect(errors).toEqual([]);
});
