/** Shadow of the card with the customer's name, and of the rows that continue it below. */
export const cardShadow = {
  elevation: 10,
  shadowColor: '#000',
  shadowOffset: { width: 0, height: 4 },
  shadowOpacity: 0.2,
  shadowRadius: 12,
};
