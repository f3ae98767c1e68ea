import { act, fireEvent, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { AppConfig } from '#/config/appConfig';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import type { AnyPage } from '#/framework/page';
import { signIn, signOut } from '#/testing/customer';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { memberRules, membership } from '../../../server/cdn/documents/texts/membership';
import { privacy, privacyHongKong } from '../../../server/cdn/documents/texts/privacy';
import { ranks, wantTalk } from '../../../server/cdn/documents/texts/ranks';
import {
  coupons,
  exchange,
  points,
  service,
  voucher,
} from '../../../server/cdn/documents/texts/rules';
import { wallet } from '../../../server/cdn/documents/texts/wallet';
import { read } from '../../../server/cdn/documents/written';
import { languages } from '../../../server/cdn/texts';
import CouponRulePage from './coupons';
import PdfAgreementPage from './index';
import MemberRankRulePage from './member_rank';
import OpenNebbixAgreementPage from './open_nebbix';
import PointRulePage from './point';
import PrivacyPage from './privacy';
import MemberRuleAgreementPage from './protocol_rule_member';
import RuleDocumentPage from './rule';
import WalletCharterPage from './wallet';
import WantTalkPage from './want_talk';

const mockPdf = { uri: '', onError: () => {} };
jest.mock('#/platform/PdfView', () => ({
  PdfView: (props: typeof mockPdf) => {
    Object.assign(mockPdf, props);
    return null;
  },
}));

const back = jest.spyOn(Navigator, 'back').mockImplementation(() => {});
const json = '/zlv-static/v1/json/protocol';

beforeEach(() => {
  jest.clearAllMocks();
  signIn();
});

afterEach(() => UiFeedback.hideToast());

const pressReload = () =>
  act(async () => {
    fireEvent.press(screen.getByRole('button', { name: 'Reload' }));
    await settled();
  });
const drawn = () => JSON.stringify(screen.toJSON());

test.each(languages)('every document is complete in %s', async (language) => {
  const lastOf = (wording: typeof wallet) => read(wording[language]).at(-1)?.text;
  const pages: [AnyPage, string | undefined][] = [
    [new WalletCharterPage({}), lastOf(wallet)],
    [new PrivacyPage({}), lastOf(privacy)],
    [new PrivacyPage({ isHK: 'true' }), lastOf(privacyHongKong)],
    [new OpenNebbixAgreementPage({}), lastOf(membership)],
    [new MemberRuleAgreementPage({}), lastOf(memberRules)],
    [new MemberRankRulePage({}), ranks[language].at(-1)?.pointList?.at(-1)],
    [new RuleDocumentPage({ name: 'voucher' }), lastOf(voucher)],
    [new RuleDocumentPage({ name: 'exchange' }), lastOf(exchange)],
    [new RuleDocumentPage({ name: 'member' }), lastOf(memberRules)],
    [new RuleDocumentPage({ name: 'service' }), lastOf(service)],
    [new WantTalkPage({}), wantTalk[language].section.at(-1)?.content],
    [new PointRulePage({}), lastOf(points)],
    [new CouponRulePage({}), lastOf(coupons)],
  ];
  for (const [page, text] of pages) {
    const { unmount } = await showPage(page, language);
    expect(drawn()).toContain(text);
    unmount();
  }
});

const showDocument = async (page: AnyPage, name: string, data: unknown) => {
  standIn().switches.answer({ path: `${json}/${name}.json`, code: 0, data });
  return showPage(page);
};
const styleOf = (text: string) => StyleSheet.flatten(screen.getByText(text).props.style) ?? {};
const nested = (block: object) => [{ class: 'list', values: [{ class: '', values: [block] }] }];

test('texts use the style of their own class, or else of the element around them', async () => {
  const paragraph = {
    className: 'l-content',
    values: [{ val: 'underlined', className: 'text-underline' }, { val: ' plain' }],
  };
  const charter = await showDocument(new WalletCharterPage({}), 'wallet', [
    { type: 'list', listArr: [paragraph] },
    { className: 'l-title', values: [{ val: 'title' }] },
  ]);
  expect(styleOf('underlined')).toMatchObject({ textDecorationLine: 'underline', color: '#000' });
  expect(styleOf(' plain')).toEqual({});
  expect(styleOf('underlined plain').marginTop).toBeGreaterThan(0);
  expect(styleOf('title').fontWeight).toBe('bold');
  charter.unmount();

  const entries = [
    { val: 'paragraph' },
    { class: 'info-point', values: [{ val: 'item' }] },
    { class: 'constructor', values: [{ val: 'unknown' }] },
  ];
  const page = new RuleDocumentPage({ name: 'exchange' });
  await showDocument(page, 'exchange-rule', {
    title: 'Exchange',
    data: nested({ class: 'l-content font-bold', values: entries }),
  });
  expect(page.frame.title).toBe('Exchange');
  expect(styleOf('paragraph').marginTop).toBeGreaterThan(0);
  expect(styleOf('paragraph').fontWeight).toBeUndefined();
  expect(screen.getAllByText('•')).toHaveLength(1);
  expect(screen.getByText('unknown')).toBeOnTheScreen();
});

test('a document that is partly unreadable shows the rest', async () => {
  const faults = [null, 'x', {}, { class: 'list', values: 7 }];
  const rules = [
    ...faults,
    ...nested({ class: '', values: [...faults, { val: '', values: [{ val: 'The rest' }] }] }),
  ];
  const pages: [AnyPage, name: string, document: unknown][] = [
    [new RuleDocumentPage({ name: 'service' }), 'service-rule', { title: 7, data: rules }],
    [new PointRulePage({}), 'point', rules],
    [new CouponRulePage({}), 'coupons-en-US', nested({ values: [7, { val: 'The rest' }] })],
    [
      new WalletCharterPage({}),
      'wallet',
      [...faults, { listArr: [], values: [{ val: 'The rest' }] }],
    ],
    [
      new MemberRankRulePage({}),
      'member-rank',
      [...faults, { dataTable: 7, pointList: ['The rest'] }],
    ],
    [new WantTalkPage({}), 'want-talk-en-US', [...faults, { section: [7, { title: 'The rest' }] }]],
  ];
  for (const [page, name, document] of pages) {
    const { unmount } = await showDocument(page, name, document);
    expect(screen.getByText('The rest')).toBeOnTheScreen();
    unmount();
  }
});

test('a page without its document closes with a message or offers a retry', async () => {
  const refuse = (page: AnyPage) => {
    standIn().switches.answer({ path: json, code: 7, msg: 'Not today' });
    return showPage(page);
  };
  for (const page of [new PrivacyPage({}), new RuleDocumentPage({ name: 'service' })]) {
    const { unmount } = await refuse(page);
    expect(screen.getByText('Not today')).toBeOnTheScreen();
    unmount();
  }
  const nameless = await showPage(new RuleDocumentPage({}));
  expect(screen.getByText("We couldn't find these terms")).toBeOnTheScreen();
  nameless.unmount();
  expect(back).toHaveBeenCalledTimes(3);

  const charter = await refuse(new WalletCharterPage({}));
  standIn().switches.answer({ path: json, code: 7 });
  await pressReload();
  await pressReload();
  expect(drawn()).toContain(read(wallet['en-US']).at(-1)?.text);
  charter.unmount();

  await showDocument(new PointRulePage({}), 'point', [{ class: 'list' }]);
  await pressReload();
  expect(drawn()).toContain(read(points['en-US']).at(-1)?.text);
  expect(back).toHaveBeenCalledTimes(3);
});

test.each([
  [new CouponRulePage({}), coupons],
  [new RuleDocumentPage({ name: 'voucher' }), voucher],
])('a guest can read on after logging in', async (page, text) => {
  signOut();
  await showPage(page);
  expect(screen.getByText('Welcome to Zolvea')).toBeOnTheScreen();
  await act(async () => {
    signIn();
    await settled();
  });
  expect(screen.queryByText('Welcome to Zolvea')).toBeNull();
  expect(drawn()).toContain(read(text['en-US']).at(-1)?.text);
});

test('a page that the customer has left doesn’t close another one', async () => {
  signOut();
  const page = new PrivacyPage({});
  page.componentDidMount();
  page.componentWillUnmount();
  await act(settled);
  expect(back).not.toHaveBeenCalled();
});

test('documents of other sites are shown unless a link from outside opens them', async () => {
  const { cdn } = AppConfig.hosts;
  const elsewhere = 'https://elsewhere.example/a.pdf';
  const foreign = [
    elsewhere,
    `${cdn}.elsewhere.example/a.pdf`,
    `${cdn}/../../uploads/a`,
    `${cdn}/%2e%2E\\uploads/a`,
    '',
  ];
  for (const path of foreign) {
    const frame = new PageFrame('', '', true);
    const { unmount } = await showPage(new PdfAgreementPage({ path, title: 'Zolvea' }, frame));
    unmount();
  }
  expect([mockPdf.uri, back.mock.calls.length]).toEqual(['', foreign.length]);
  await showPage(new PdfAgreementPage({ path: elsewhere }));
  expect(mockPdf.uri).toBe(elsewhere);
});

test('a name in a link can’t lead to another address', async () => {
  await showPage(new RuleDocumentPage({ name: '../../lang/v1/hashKey?' }));
  expect(standIn().switches.calls.map(({ path }) => path)).toContain(
    `${json}/..%2F..%2Flang%2Fv1%2FhashKey%3F-rule.json`,
  );
});

test('a PDF that can’t be shown closes its page once', async () => {
  const path = `${AppConfig.hosts.cdn}/a.pdf`;
  const page = new PdfAgreementPage({ path });
  await showPage(page);
  expect(mockPdf.uri).toBe(path);
  expect(page.frame.title).toBe('Terms');
  act(() => {
    mockPdf.onError();
    mockPdf.onError();
  });
  expect(back).toHaveBeenCalledTimes(1);
  expect(screen.getByText("Couldn't load")).toBeOnTheScreen();
});

test('a PDF that fails late closes no other page', async () => {
  const page = new PdfAgreementPage({ path: `${AppConfig.hosts.cdn}/a.pdf` });
  await showPage(page);
  // Another page lies above it.
  act(() => setCurrentFrame(new PageFrame()));
  act(() => mockPdf.onError());
  expect(back).not.toHaveBeenCalled();
  act(() => setCurrentFrame(page.frame));
  expect(back).toHaveBeenCalledTimes(1);

  const left = new PdfAgreementPage({ path: `${AppConfig.hosts.cdn}/b.pdf` });
  await showPage(left);
  act(() => {
    setCurrentFrame(new PageFrame());
    left.dispose();
    mockPdf.onError();
  });
  expect(back).toHaveBeenCalledTimes(1);
});
