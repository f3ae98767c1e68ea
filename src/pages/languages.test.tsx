import { act, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { Image } from 'react-native';
import '#/app/session';
import type { LangPack } from '#/lang/langPack';
import { LangStore } from '#/lang/langStore';
import { phone } from '#/platform/phone';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { everyPage, pageAt } from '#/testing/everyPage';
import { showPage } from '#/testing/render';

jest.mock('#/platform/PdfView', () => ({ PdfView: () => null }));

jest.spyOn(Image, 'getSize').mockImplementation(() => {});

/** The developers' page speaks their language. */
const inAnyLanguage = everyPage.filter(({ family }) => family !== 'share');

/** Languages call themselves by their own names, and cups are labelled alike everywhere. */
const ownNames = ['简体中文', '繁體中文', 'TO：'];

const textsInView = () =>
  screen.queryAllByText(/./).map(({ props }) => [props.children].flat().join(''));

/** But for discounts, which languages count in different ways. */
const bare = (text: string) =>
  text.replace(/<@(?!percent)[\w-]+@>/g, '').replace(/<#>(\{.*?\}=>)?/g, '');
/** A pack whose texts have no place for values, and mark no links. */
const barePack = (pack: LangPack): LangPack =>
  Object.fromEntries(
    Object.entries(pack).map(([section, texts]) => [
      section,
      Object.fromEntries(Object.entries(texts).map(([key, text]) => [key, bare(text)])),
    ]),
  );

const figures = (): string[] => textsInView().join('\n').match(/\d+/g) ?? [];
const linkCount = () => screen.queryAllByRole('link').length;

test.each(inAnyLanguage)(
  'in English $path has no word of another language, misses none, and needs no placeholders',
  async ({ path, params }) => {
    phone.set({ simCountry: 'sg', position: { latitude: 1.3039, longitude: 103.8357 } });
    signIn({ phone: '13800000001', name: 'Mei' });
    // Without one, the menu of a group order leads back.
    stores.user.setPartyOrder({ uniqueId: 'P1' });
    const page = await pageAt(path, params);
    const { unmount } = await showPage(page, 'en-US');
    // Also full-width punctuation, and what is left of a text that wasn't filled.
    const foreign = /[\u3000-\u30ff\u4e00-\u9fff\uff08-\uff1a]|undefined|\(s\)|<[@#]|=>/;
    const left = [page.frame.title, ...textsInView()].filter((text) => foreign.test(text));
    expect(left.filter((text) => !ownNames.includes(text))).toEqual([]);

    const [figuresBefore, linksBefore] = [figures(), linkCount()];
    act(() =>
      runInAction(() => {
        LangStore.langPack = barePack(LangStore.langPack);
      }),
    );
    const figuresAfter = figures();
    expect(figuresBefore.filter((figure) => !figuresAfter.includes(figure))).toEqual([]);
    expect(linkCount()).toBeGreaterThanOrEqual(linksBefore);
    unmount();
    page.dispose();
  },
);
