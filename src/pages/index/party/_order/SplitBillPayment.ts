interface SplitBill {
  /** Of the order whose shares are collected. */
  orderNo: string;
  success: () => void;
}

/** Has a wallet collect what each member owes. No wallet that the app knows offers it to apps. */
export const SplitBillPayment = {
  isSupport: () => false,
  requestBizSplitBillPayment(_bill: SplitBill) {},
};
