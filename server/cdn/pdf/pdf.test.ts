import { execFileSync } from 'node:child_process';
import { TextDecoder } from 'node:util';
import { createServer } from '../../server';
import { read } from '../documents/written';
import { agreements, regions } from './agreements';

// The test environment's TextDecoder lacks encodings that the font reader needs.
Object.assign(globalThis, { TextDecoder });

/** Reads PDFs with the app's library. It runs in Node.js, because Jest can't load the module. */
const reader = `
  import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
  let input = '';
  for await (const part of process.stdin) input += part;
  const texts = JSON.parse(input).map(async (file) => {
    const pdf = await getDocument({ data: new Uint8Array(Buffer.from(file, 'base64')), verbosity: 0 }).promise;
    const numbers = Array.from({ length: pdf.numPages }, (_, index) => index + 1);
    const pages = numbers.map(async (number) => (await (await pdf.getPage(number)).getTextContent()).items);
    return (await Promise.all(pages)).flat().map((item) => item.str).join('');
  });
  console.log(JSON.stringify(await Promise.all(texts)));
`;
const readPdfs = (files: string[]): string[] =>
  JSON.parse(
    execFileSync(process.execPath, ['--input-type=module', '-e', reader], {
      input: JSON.stringify(files),
      encoding: 'utf8',
    }),
  );

const withoutBlanks = (text: string) => text.replace(/[\s•]/g, '');

test.each(Object.entries(regions))(
  '%s gets all agreements as PDFs that the reader can read to the last word',
  async (region, language) => {
    const { fetch } = createServer();
    const get = (address: string) => fetch(new Request(address));
    const list = 'http://shop.test:81/api/service-member/openapi/user/app/agreement';
    const { data } = await (await get(`${list}/${region}`)).json();
    expect(data.map(({ type }: { type: number }) => type)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8]);

    const files = data.map(async ({ path }: { path: string }) => {
      expect(path).toMatch(/^http:\/\/shop\.test:81\//);
      return Buffer.from(await (await get(path)).arrayBuffer()).toString('base64');
    });
    expect(readPdfs(await Promise.all(files)).map(withoutBlanks)).toEqual(
      agreements.map(({ written }) =>
        withoutBlanks(
          read(written[language])
            .map(({ text }) => text)
            .join(''),
        ),
      ),
    );
  },
  20_000,
);
