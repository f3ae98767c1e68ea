import { cpSync, mkdirSync, readdirSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { Resvg, renderAsync } from '@resvg/resvg-js';
import { drawingIn } from '../server/cdn/pictures/drawing';
import { langPack, languages } from '../server/cdn/texts';

const pictures = join(__dirname, '../assets/img');

/**
 * Sizes of an icon. Phones choose the one for their screen. Browsers always get the first, which would look blurred if it
 * were small.
 */
const iconSizes = { '.png': 3, '@2x.png': 2, '@3x.png': 3 };

/** Writes each drawing in `assets/img` as a PNG beside it. Icons get several. */
async function drawPictures() {
  const files = readdirSync(pictures, { recursive: true, encoding: 'utf8' });
  for (const file of files.filter((name) => name.endsWith('.svg'))) {
    const svg = drawingIn(join(pictures, file));
    const isIcon = new Resvg(svg).width < 100;
    for (const [ending, value] of Object.entries(isIcon ? iconSizes : { '.png': 1 })) {
      const font = { loadSystemFonts: false };
      const image = await renderAsync(svg, { fitTo: { mode: 'zoom', value }, font });
      writeFileSync(join(pictures, file.replace('.svg', ending)), image.asPng());
    }
  }
}

/** Browsers get these within the scripts, as they couldn't download them without a connection. */
function writeInline() {
  const folder = join(pictures, 'failure');
  const addressOf = (name: string) =>
    `data:image/svg+xml,${encodeURIComponent(drawingIn(join(folder, `${name}.svg`)))}`;
  const inline = { offline: addressOf('offline'), failed: addressOf('failed') };
  writeFileSync(join(folder, 'inline.json'), JSON.stringify(inline));
}

/** Writes the language packs with which the app starts until it has downloaded them. */
function writeTexts() {
  const folder = join(__dirname, '../assets/lang');
  mkdirSync(folder, { recursive: true });
  for (const language of languages)
    writeFileSync(join(folder, `${language}.json`), JSON.stringify(langPack(language)));
}

/** Copies what the PDF reader loads for some documents only. */
function copyPdfSupplements() {
  // Korean letters, encodings that no document may use, and programs that are large or can't run here.
  const unneeded = /^KS|UniKS|Korea|UTF(8|32)|fallback|qcms/;
  const options = { recursive: true, filter: (path: string) => !unneeded.test(basename(path)) };
  const target = join(__dirname, '../public/pdf');
  for (const part of ['cmaps', 'wasm'])
    cpSync(join(__dirname, '../node_modules/pdfjs-dist', part), target, options);
}

copyPdfSupplements();
writeTexts();
writeInline();
void drawPictures();
