/** Points that a finger may move and still tap. */
export const slop = 10;
