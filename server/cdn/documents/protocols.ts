import type {
  Block,
  CouponRules,
  PointRules,
  RichElement,
  RichText,
  RuleDocument,
  WalletBlock,
  WalletLine,
} from '#/api/records/document';
import type { Wording } from '../../wording';
import { type Language, languages } from '../texts';
import { memberRules, membership } from './texts/membership';
import { privacy, privacyHongKong } from './texts/privacy';
import { ranks, wantTalk } from './texts/ranks';
import { coupons, exchange, points, service, voucher } from './texts/rules';
import { wallet } from './texts/wallet';
import { type Line, read, sections } from './written';

const tags = {
  title: ['h1', 'margin:8px 0 4px;font-size:20px;line-height:28px;color:#343434'],
  date: ['p', 'margin:0 0 20px;font-size:13px;line-height:20px;color:#706B65'],
  heading: ['h2', 'margin:24px 0 8px;font-size:16px;line-height:24px;color:#343434'],
  item: ['div', 'display:list-item;margin:6px 0 6px 18px'],
  paragraph: ['p', 'margin:8px 0'],
} as const;

function richText(written: string, lang: Language): RichText {
  const children = read(written).map(({ kind, text }): RichElement => {
    const [name, style] = tags[kind];
    return { name, attrs: { style }, children: [{ type: 'text', text }] };
  });
  const style =
    'font-family:-apple-system,Roboto,sans-serif;font-size:14px;line-height:23px;color:#55504A';
  return [{ name: 'article', attrs: { lang, style }, children }];
}

const walletClasses = {
  title: 'agreement-title',
  date: 'top-date',
  heading: 'l-title',
  item: 'info-point',
  paragraph: 'l-content-small',
};

function walletCharter(written: string): WalletBlock[] {
  const lineOf = ({ kind, text }: Line): WalletLine => ({
    className: walletClasses[kind],
    // Text between double underscores is underlined.
    values: text.split('__').map((val, index) => ({
      val,
      ...(index % 2 && { className: 'text-underline' }),
    })),
  });
  const [opening = [], ...groups] = sections(read(written));
  return [
    ...opening.map(lineOf),
    ...groups.map((lines) => ({ type: 'list', listArr: lines.map(lineOf) })),
  ];
}

const classes = {
  title: 'agreement-title',
  date: 'info-nor',
  heading: 'l-title',
  item: 'info-point',
  paragraph: 'l-content-small',
};

const plain = <Content>(...values: Content[]): Block<Content> => ({ class: '', values });

function rules(written: string): RuleDocument {
  const [title, ...lines] = read(written);
  const filled = sections(lines).filter((section) => section.length);
  return {
    title: title?.text ?? '',
    data: filled.map((section) => ({
      class: 'list',
      values: [
        plain(
          plain(
            ...section.map(({ kind, text }) => ({ class: classes[kind], values: [{ val: text }] })),
          ),
        ),
      ],
    })),
  };
}

function couponRules(written: string): CouponRules {
  const [, ...groups] = sections(read(written));
  return groups.map((section) => ({
    class: 'list',
    values: [
      plain(
        ...section.map(({ kind, text }) => ({ class: classes[kind], values: [{ val: text }] })),
      ),
    ],
  }));
}

function pointRules(written: string): PointRules {
  const items = read(written).filter(({ kind }) => kind === 'item');
  return [
    plain(
      plain(
        plain(
          ...items.map(({ text }, index) => ({
            class: 'info-point',
            values: [{ class: '', val: `${index + 1}. ${text}` }],
          })),
        ),
      ),
    ),
  ];
}

type Document = (language: Language) => unknown;

const inLanguage =
  (wording: Wording, shape: (written: string, language: Language) => unknown): Document =>
  (language) =>
    shape(wording[language], language);

const perLanguage = (name: string, document: Document): Record<string, Document> => ({
  ...Object.fromEntries(
    languages.map((language) => [`protocol/${name}-${language}`, () => document(language)]),
  ),
  [`protocol/${name}-zh-MO`]: () => document('zh-HK'),
});

export const protocols: Record<string, Document> = {
  'protocol/wallet': inLanguage(wallet, walletCharter),
  'protocol/privacy7': inLanguage(privacy, richText),
  'protocol/privacy7-hk': inLanguage(privacyHongKong, richText),
  'protocol/open-nebbix-alipay-upgrade-new5': inLanguage(membership, richText),
  'protocol/member-rule-alipay-new': inLanguage(memberRules, richText),
  'protocol/voucher-rule': inLanguage(voucher, rules),
  'protocol/exchange-rule': inLanguage(exchange, rules),
  'protocol/member-rule': inLanguage(memberRules, rules),
  'protocol/service-rule': inLanguage(service, rules),
  'protocol/point': inLanguage(points, pointRules),
  'protocol/member-rank': (language) => ranks[language],
  'protocol/coupons': inLanguage(coupons, couponRules),
  ...perLanguage('coupons', inLanguage(coupons, couponRules)),
  ...perLanguage('want-talk', (language) => [wantTalk[language]]),
};
