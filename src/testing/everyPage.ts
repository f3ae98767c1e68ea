import { families, pageTable } from '#/app/pageTable';
import type { Family } from '#/pages/family';

/** All pages of the app, with the parameters that some of them require. */
export const everyPage = Object.keys(families).flatMap((family) => {
  const { pages, samples = {} } = jest.requireActual<Family>(`#/pages/${family}/pages`);
  return Object.keys(pages).map((path) => ({ family, path, params: samples[path] ?? {} }));
});

export async function pageAt(path: string, params: object) {
  const { default: PageClass } = (await pageTable[path]?.()) ?? {};
  if (!PageClass) throw new Error(`Another family has ${path}`);
  return new PageClass({ ...params });
}
