export interface ChoiceValue {
  id: number;
  /** Text of the choice. Entries without one can't be chosen. */
  value: string;
  img?: string;
}
