/** A card that the customer saved with the card channel of the shop's region. */
export interface SavedCard {
  cardId: number;
  maskedAccountNumber: string;
  /** The brand, where the channel knows it. */
  cardType?: string;
  /** What the channel pays with. */
  tokenId: string;
}
