import { act, screen } from '@testing-library/react-native';
import { setCurrentFrame } from '#/framework/frame';
import { PageContent } from '#/framework/PageContent';
import { PlaceProvider, Shown } from '#/framework/shown';
import { everyPage, pageAt } from '#/testing/everyPage';
import { show } from '#/testing/render';
import { resizeWindow } from '#/testing/setup';
import { pass } from '#/testing/steps';
import { settle } from '#/testing/visits';

jest.mock('#/platform/PdfView', () => ({ PdfView: () => null }));

type Drawn = ReturnType<typeof screen.toJSON>;

/** Types and styles of everything in view. */
const looks = (drawn: Drawn | string = screen.toJSON()): string[] => {
  if (!drawn || typeof drawn === 'string') return [];
  if (Array.isArray(drawn)) return drawn.flatMap((one) => looks(one));
  const { type, props, children } = drawn;
  const styles = [props.style, props.contentContainerStyle].flat(9).filter(Boolean);
  // Animations don't advance in this test.
  const own = `${type} ${JSON.stringify(Object.assign({}, ...styles, { transform: null }))}`;
  return [own, ...(children ?? []).flatMap((one: Drawn | string) => looks(one))];
};

afterEach(() => resizeWindow(375));

test.each(everyPage)(
  '$path adapts to another window and text size without new requests',
  async ({ path, params }) => {
    resizeWindow(375);
    const page = await pageAt(path, { ...(await settle()), ...params });
    setCurrentFrame(page.frame);
    const shown = new Shown();
    const content = (
      <PlaceProvider place={{ frame: page.frame, shown }}>
        <PageContent page={page} />
      </PlaceProvider>
    );
    const { unmount } = await show(content);
    act(() => {
      page.componentDidMount();
      page.componentDidShow();
      shown.set(true);
    });
    await pass(600);
    await pass(1400);

    const ask = jest.spyOn(globalThis, 'fetch');
    act(() => resizeWindow(500));
    act(() => resizeWindow(500, 2));
    await pass(0);
    const calls = ask.mock.calls.map(([address]) => String(address));
    ask.mockRestore();
    const followed = looks();
    unmount();
    const anew = await show(content);
    await pass(0);
    const drawn = looks();
    anew.unmount();
    page.dispose();
    expect({ calls, looks: followed }).toEqual({ calls: [], looks: drawn });
  },
);
