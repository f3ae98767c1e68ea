interface SplitBill {
  orderNo: string;
  success: () => void;
}

/** Would collect the members' shares by a wallet, but no wallet offers this to apps. */
export const SplitBillPayment = {
  isSupport: () => false,
  requestBizSplitBillPayment(_bill: SplitBill) {},
};
