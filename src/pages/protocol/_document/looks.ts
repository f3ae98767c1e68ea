import type { TextStyle } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';

/** Styles by class name, used for both boxes and texts. */
export type Looks = Record<string, TextStyle>;

const black = '#000';
const bold = { fontWeight: 'bold', color: colors.ink } as const;
const title = { ...bold, fontSize: 16 };
const subTitle = { ...bold, fontSize: 15, marginVertical: 10 };
const list = { marginBottom: 16 };
const underlined = { textDecorationLine: 'underline' } as const;

export const walletLooks: Looks = createStyles({
  list,
  'l-title': { ...title, lineHeight: 32 },
  'l-title-2': subTitle,
  'l-content': { fontSize: 13, lineHeight: 19, marginTop: 15 },
  'l-content-small': { fontSize: 13, lineHeight: 19, marginTop: 7.5 },
  'info-point': { fontSize: 13, lineHeight: 20, marginTop: 7, paddingLeft: 10 },
  'info-ordinary': { fontSize: 13 },
  'text-underline': { ...underlined, fontSize: 13, color: black },
  blod: { fontSize: 16, fontWeight: '700', color: black },
  'agreement-title': {
    ...title,
    textAlign: 'center',
    marginVertical: 25,
  },
  'top-date': { fontSize: 13, textAlign: 'right' },
});

export const ruleLooks: Looks = createStyles({
  list,
  'l-title': { ...title, textAlign: 'justify', marginTop: 10, marginBottom: 6 },
  'l-title-2': subTitle,
  'l-content': { fontSize: 13, marginTop: 15 },
  'l-content-small': { fontSize: 13, marginTop: 7.5 },
  'l-content-nor': { fontSize: 13 },
  'info-point': { fontSize: 13, marginTop: 7 },
  'info-nor': { fontSize: 13 },
  'info-con': { fontSize: 13 },
  'info-ordinary': { fontSize: 13 },
  'text-underline': underlined,
  'font-bold': bold,
  'agreement-title': { textAlign: 'center', marginVertical: 25 },
});

export const pointLooks: Looks = createStyles({
  'info-point': { lineHeight: 20, marginLeft: 10, marginBottom: 7 },
});

export const couponLooks: Looks = createStyles({
  list,
  'l-title': { ...title, lineHeight: 30 },
  'l-content': { fontSize: 14, lineHeight: 20 },
  'info-point': { fontSize: 14, marginTop: 7 },
  'text-underline': underlined,
  'font-bold': bold,
});
