/** Member and order activities of the current shop. */
export class ActivityStore {}
