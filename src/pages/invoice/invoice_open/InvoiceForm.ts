import { action, computed, observable, observableRef } from 'mobx';
import { type InvoiceTitle, titleKind } from '#/api/records/invoice';
import type { Texts } from '#/lang/texts';
import { divisionArrayfour, isEmail, isTaxNumber, retyped } from '#/rules/invoice/form';
import type { InvoiceWords } from '#/store/invoiceInProgress';
import { invoiceTexts } from '#/texts/invoice';
import { isOwn } from '#/texts/ownTexts';

export type Field = Exclude<keyof InvoiceWords, 'mode'>;
type Words = Texts<'invoice'> & typeof invoiceTexts;

export class InvoiceForm {
  @observableRef private accessor words: InvoiceWords;
  /** Errors are shown after the first attempt to submit. */
  @observable private accessor isChecked = false;
  private proposedPhone = '';

  constructor(
    words: InvoiceWords,
    /** Receives all fields after each change. */
    private readonly onChange?: (words: InvoiceWords) => void,
  ) {
    this.words = words;
  }

  get mode() {
    return this.words.mode || titleKind.company;
  }

  get isCompany() {
    return this.mode === titleKind.company;
  }

  textOf = (field: Field) => this.words[field];

  @action private change(change: Partial<InvoiceWords>) {
    this.words = { ...this.words, ...change };
    this.onChange?.(this.words);
  }

  /** The title is cleared, as a person doesn't have a company's name. */
  choose = action((mode: number) => {
    if (mode === this.mode) return;
    const companyNumber = mode === titleKind.company ? this.words.companyNumber : '';
    this.change({ mode, invoiceTitle: '', companyNumber });
    this.isChecked = false;
  });

  write(field: Field, text: string) {
    const { mode, words } = this;
    if (field === 'invoiceTitle') this.change({ mode, invoiceTitle: text });
    else if (field === 'companyNumber') {
      this.change({ mode, companyNumber: retyped(words.companyNumber, text) });
    } else this.change({ [field]: text });
  }

  /** Groups the digits again after a change in the middle of the number. */
  @action regroup() {
    const companyNumber = divisionArrayfour(this.words.companyNumber);
    this.words = { ...this.words, companyNumber };
  }

  /** Fills in the title used last, unless the customer has started to type. */
  @action propose({ title: invoiceTitle, taxNumber }: InvoiceTitle) {
    if (this.words.mode || !invoiceTitle) return;
    const mode = taxNumber ? titleKind.company : titleKind.person;
    const companyNumber = divisionArrayfour(taxNumber);
    this.words = { ...this.words, mode, invoiceTitle, companyNumber };
  }

  /** Fills in the phone number of the further details, unless the customer has typed another one. */
  @action proposePhone(phone: string) {
    const isTyped = this.words.phone !== this.proposedPhone;
    if (!isTyped) this.words = { ...this.words, phone };
    this.proposedPhone = phone;
  }

  /** Empty fields, each with the key of its error message. */
  @computed private get missing(): Partial<Record<Field, keyof Words>> {
    const { isCompany, textOf } = this;
    const noTitle = isCompany ? 'invoice_please_input_company' : 'invoice_please_input_title';
    return {
      ...(!textOf('invoiceTitle').trim() && { invoiceTitle: noTitle }),
      ...(isCompany &&
        !textOf('companyNumber').trim() && { companyNumber: 'invoice_please_input_taxnum' }),
      ...(!textOf('email').trim() && { email: 'noEmail' }),
    };
  }

  get isFilled() {
    return !Object.keys(this.missing).length;
  }

  @computed private get problems(): Partial<Record<Field, keyof Words>> {
    const { isCompany, textOf } = this;
    return {
      ...(isCompany &&
        !isTaxNumber(textOf('companyNumber')) && { companyNumber: 'taxNumberFormat' }),
      ...(!isEmail(textOf('email')) && { email: 'invoice_open_email_format_warm' }),
      ...this.missing,
    };
  }

  problemOf(field: Field, texts: Texts<'invoice'>) {
    const problem = this.isChecked ? this.problems[field] : undefined;
    if (!problem) return undefined;
    return isOwn(invoiceTexts, problem) ? invoiceTexts[problem] : texts[problem];
  }

  /** Shows all errors, and returns whether there are none. */
  @action check() {
    this.isChecked = true;
    return !Object.keys(this.problems).length;
  }
}
