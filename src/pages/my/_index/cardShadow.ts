/** Of the card that holds the customer's name and, below it, the rows. */
export const cardShadow = {
  elevation: 10,
  shadowColor: '#000',
  shadowOffset: { width: 0, height: 4 },
  shadowOpacity: 0.2,
  shadowRadius: 12,
};
