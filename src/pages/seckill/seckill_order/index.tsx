interface Props {
  /** The list that is shown first, one of `ORDER_TYPE`. */
  tabIndex?: number | string;
}

/** What the customer has won, waits for, or missed in flash sales. */
export const SeckillOrdersTab = (_: Props) => null;
