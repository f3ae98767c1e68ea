import { type Context, Hono } from 'hono';
import { languageOf } from '../wording';
import { document } from './documents/all';
import { type Language, langPack, languages, textsHash } from './texts';

const day = 86_400;

/** Loads the drawings on demand, because the first page and most tests need none. */
export async function drawPicture(path: string, query?: string) {
  const { picture } = await import('./pictures/render');
  return new Uint8Array(await picture(path, query));
}

async function sendPicture(context: Context, path: string) {
  const png = await drawPicture(decodeURIComponent(path), new URL(context.req.url).search.slice(1));
  return context.body(png, 200, {
    'Content-Type': 'image/png',
    'Cache-Control': `public, max-age=${day}`,
  });
}

/** The hosts of the mini-programs' pictures, some of which the app shows, too. The CDN lacks them. */
export const miniProgramPictures = () =>
  new Hono().get('/:path{.+}', async (context) => {
    const path = `weapp/${context.req.param('path')}`;
    const { isDrawn } = await import('./pictures/render');
    return isDrawn(path) ? sendPicture(context, path) : context.notFound();
  });

/** Serves texts, documents and pictures. Documents have the same wrapper as API responses. */
export function cdn() {
  const app = new Hono();

  app.get('/lang/:version/:file', (context) => {
    const name = context.req.param('file').replace(/\.json$/, '');
    // The app compares this hash, and adds it to the texts' address to get past the cache.
    if (name === 'hashKey') {
      context.header('Cache-Control', 'no-store');
      return context.json({ code: 0, data: { hash: textsHash() } });
    }
    if (!languages.includes(name as Language)) return context.notFound();
    context.header('Cache-Control', `public, max-age=${day}`);
    return context.json({ code: 0, data: langPack(name as Language) });
  });

  app.get('/img/weapp/*', (context) => context.notFound());
  app.get('/img/:path{.+}', (context) => sendPicture(context, context.req.param('path')));

  app.get('/json/:path{.+}', (context) => {
    const data = document(context.req.param('path').replace(/\.json$/, ''), languageOf(context));
    return data === undefined ? context.notFound() : context.json({ code: 0, data });
  });

  // Loads the large font on demand.
  app.get('/pdf/:name', async (context) => {
    const { documentPdf } = await import('./pdf/pdf');
    const pdf = await documentPdf(context.req.param('name').replace(/\.pdf$/, ''));
    return pdf ? context.body(pdf, 200, { 'Content-Type': 'application/pdf' }) : context.notFound();
  });

  return app;
}
