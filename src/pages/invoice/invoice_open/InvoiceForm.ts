import { action, computed, observableRef } from 'mobx';
import { type InvoiceTitle, titleKind } from '#/api/records/invoice';
import type { Texts } from '#/lang/texts';
import { divisionArrayfour, isEmail, isTaxNumber, retyped } from '#/rules/invoice/form';
import type { InvoiceWords } from '#/store/invoiceInProgress';

export type Field = 'invoiceTitle' | 'companyNumber' | 'email' | 'phone';
type Words = Texts<'invoice'>;

/** What the customer writes, and what is wrong with it. */
export class InvoiceForm {
  @observableRef private accessor words: InvoiceWords;
  /** Fields that the customer has left: what is wrong there is said from then on. */
  @observableRef private accessor left: readonly Field[] = [];

  constructor(
    words: InvoiceWords,
    /** Gets everything after each change. */
    private readonly keep?: (words: InvoiceWords) => void,
  ) {
    this.words = words;
  }

  get mode() {
    return this.words.mode || titleKind.company;
  }

  get isCompany() {
    return this.mode === titleKind.company;
  }

  private get ownName() {
    return this.isCompany ? 'company' : 'person';
  }

  textOf = (field: Field) => this.words[field === 'invoiceTitle' ? this.ownName : field];

  @action private change(change: Partial<InvoiceWords>) {
    this.words = { ...this.words, ...change };
    this.keep?.(this.words);
  }

  choose = action((mode: number) => {
    this.change({ mode });
    this.left = this.left.filter((field) => field === 'email');
  });

  write(field: Field, text: string) {
    const { mode, ownName, words } = this;
    if (field === 'invoiceTitle') this.change({ mode, [ownName]: text });
    else if (field === 'companyNumber') {
      this.change({ mode, companyNumber: retyped(words.companyNumber, text) });
    } else this.change({ [field]: text });
  }

  @action leave(field: Field) {
    if (!this.left.includes(field)) this.left = [...this.left, field];
    const companyNumber = divisionArrayfour(this.words.companyNumber);
    this.words = { ...this.words, companyNumber };
  }

  /** What was used last comes late, and never takes the place of what is being written. */
  @action propose({ title, taxNumber }: InvoiceTitle) {
    if (this.words.mode || !title) return;
    const companyNumber = divisionArrayfour(taxNumber);
    this.words = taxNumber
      ? { ...this.words, mode: titleKind.company, company: title, companyNumber }
      : { ...this.words, mode: titleKind.person, person: title };
  }

  /** By the text that says it. */
  @computed private get problems(): Partial<Record<Field, keyof Words>> {
    const { isCompany } = this;
    const noTitle = isCompany ? 'invoice_please_input_company' : 'invoice_please_input_title';
    const number = this.textOf('companyNumber').trim();
    const wrongNumber = number ? 'invoice_taxnum_format' : 'invoice_please_input_taxnum';
    return {
      ...(!this.textOf('invoiceTitle').trim() && { invoiceTitle: noTitle }),
      ...(isCompany && !isTaxNumber(number) && { companyNumber: wrongNumber }),
      ...(!isEmail(this.textOf('email')) && { email: 'invoice_open_email_format_warm' }),
    };
  }

  get isComplete() {
    return !Object.keys(this.problems).length;
  }

  problemOf(field: Field, texts: Words) {
    const problem = this.left.includes(field) ? this.problems[field] : undefined;
    return problem && texts[problem];
  }

  /** Everything that is still wrong is said. */
  @action showProblems() {
    this.left = ['invoiceTitle', 'companyNumber', 'email'];
  }
}
