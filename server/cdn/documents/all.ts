import type { Language } from '../texts';
import { countryPhoneCodes } from './countryPhoneCodes';
import { invoiceHelp } from './invoiceHelp';
import { protocols } from './protocols';
import { questions } from './questions';
import { common, wallet } from './texts/questions';

/** The documents by their path below /json. */
const documents: Record<string, (language: Language) => unknown> = {
  country_phone_code: countryPhoneCodes,
  ...protocols,
  'question/common': (language) => questions(common[language]),
  'question/invoice_help': invoiceHelp,
  'question/wallet': (language) => questions(wallet[language]),
};

export const document = (path: string, language: Language) =>
  Object.hasOwn(documents, path) ? documents[path]?.(language) : undefined;
