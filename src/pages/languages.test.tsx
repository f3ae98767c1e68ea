import { act, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { Image } from 'react-native';
import { LangStore } from '#/lang/langStore';
import { phone } from '#/platform/phone';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { everyPage, pageAt } from '#/testing/everyPage';
import { showPage } from '#/testing/render';
import { settled } from '#/testing/setup';

jest.mock('#/platform/PdfView', () => ({ PdfView: () => null }));

jest.spyOn(Image, 'getSize').mockImplementation(() => {});

/** The page for developers is not translated. */
const inAnyLanguage = everyPage.filter(({ family }) => family !== 'share');

/** Names of languages, and labels of cups, are the same in every language. */
const ownNames = ['简体中文', '繁體中文', 'TO：'];

const textsInView = () =>
  screen.queryAllByText(/./).map(({ props }) => [props.children].flat().join(''));

/** Pictures at which a phone's screen reader stops and says nothing. */
const silentPictures = () =>
  screen
    .UNSAFE_queryAllByProps({ accessible: true, accessibilityLabel: '' })
    .map(({ props }) => `picture ${JSON.stringify(props.source)}`);

/** Elements that can be tapped, or are read out, but have neither text nor a label. */
const namelessOnes = () =>
  (['button', 'link', 'checkbox', 'radio', 'tab', 'switch'] as const)
    .flatMap((role) => {
      const named = screen.queryAllByRole(role, { name: /./ });
      return screen
        .queryAllByRole(role)
        .filter((one) => !named.includes(one))
        .map(({ props }) => `${role} ${JSON.stringify(props.style)}`);
    })
    .concat(silentPictures());

test.each(inAnyLanguage)(
  'in English $path is fully translated and labels all buttons, even with an incomplete language pack',
  async ({ path, params }) => {
    phone.set({ simCountry: 'sg', position: { latitude: 1.3039, longitude: 103.8357 } });
    signIn({ phone: '13800000001', name: 'Mei' });
    // Otherwise, the menu of a group order would close at once.
    stores.shoppingBagStore.choosingFor = 'P1';
    const page = await pageAt(path, params);
    const { unmount } = await showPage(page, 'en-US');
    // Also finds full-width punctuation, and placeholders that were not filled.
    const foreign = /[\u3000-\u30ff\u4e00-\u9fff\uff08-\uff1a]|undefined|\(s\)|<[@#]|=>/;
    const left = [page.frame.title, ...textsInView()].filter((text) => foreign.test(text));
    expect(left.filter((text) => !ownNames.includes(text))).toEqual([]);

    expect(namelessOnes()).toEqual([]);
    await act(async () => {
      runInAction(() => {
        LangStore.langPack = { common: {} };
      });
      await settled();
    });
    expect(namelessOnes()).toEqual([]);
    // On a slow connection, pages are shown before their texts have loaded.
    act(() =>
      runInAction(() => {
        LangStore.langPack = {};
      }),
    );
    expect(textsInView().filter((text) => /undefined/.test(text))).toEqual([]);
    unmount();
    page.dispose();
  },
);
