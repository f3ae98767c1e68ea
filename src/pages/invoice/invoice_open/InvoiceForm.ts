import { action, computed, observable } from 'mobx';
import { titleKind } from '#/api/records/invoice';
import type { Texts } from '#/lang/texts';
import { divisionArrayfour, isEmail, isTaxNumber } from '#/rules/invoice/form';

export type Field = 'invoiceTitle' | 'companyNumber' | 'email' | 'phone';
type Words = Texts<'invoice'>;

/** What the customer writes into the form. Each kind of title keeps its own name. */
export class InvoiceForm {
  @observable accessor mode: number = titleKind.company;
  @observable accessor company = '';
  @observable accessor person = '';
  @observable accessor companyNumber = '';
  @observable accessor email = '';
  @observable accessor phone = '';
  /** Fields that the customer has left: what is wrong there is said from then on. */
  @observable private accessor left: readonly Field[] = [];
  private isTouched = false;

  get isCompany() {
    return this.mode !== titleKind.person;
  }

  get invoiceTitle() {
    return this.isCompany ? this.company : this.person;
  }

  @action choose = (mode: number) => {
    this.isTouched = true;
    this.mode = mode;
    this.left = this.left.filter((field) => field === 'email');
  };

  @action write = (field: Field, text: string) => {
    this.isTouched = true;
    if (field === 'invoiceTitle') this[this.isCompany ? 'company' : 'person'] = text;
    else this[field] = field === 'companyNumber' ? divisionArrayfour(text) : text;
  };

  @action leave = (field: Field) => {
    if (!this.left.includes(field)) this.left = [...this.left, field];
  };

  /** What was used last comes late, and never takes the place of what is being written. */
  @action propose({ title = '', taxNumber = '' }: { title?: string; taxNumber?: string }) {
    if (this.isTouched || !title) return;
    this.mode = taxNumber ? titleKind.company : titleKind.person;
    this[taxNumber ? 'company' : 'person'] = title;
    this.companyNumber = divisionArrayfour(taxNumber);
  }

  @action show(record: {
    userInvoiceType: number;
    invoiceTitle: string;
    taxNumber: string;
    userTakeEmail: string;
    phone: string;
  }) {
    this.mode = record.userInvoiceType || titleKind.company;
    this[this.isCompany ? 'company' : 'person'] = record.invoiceTitle;
    this.companyNumber = divisionArrayfour(record.taxNumber);
    this.email = record.userTakeEmail;
    this.phone = record.phone;
  }

  /** By the text that says it. */
  @computed private get problems(): Partial<Record<Field, keyof Words>> {
    const { isCompany, companyNumber, email } = this;
    const noTitle = isCompany ? 'invoice_please_input_company' : 'invoice_please_input_title';
    const number = companyNumber.trim();
    return {
      ...(!this.invoiceTitle.trim() && { invoiceTitle: noTitle }),
      ...(isCompany && !number && { companyNumber: 'invoice_please_input_taxnum' }),
      ...(isCompany &&
        number &&
        !isTaxNumber(number) && { companyNumber: 'invoice_taxnum_format' }),
      ...(!isEmail(email) && {
        email: email ? 'invoice_open_email_format_warm' : 'invoice_please_input_email',
      }),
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
