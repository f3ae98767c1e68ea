/** What a customer says of a product. */
export interface ProductComment {
  commentId: number;
  headUrl?: string;
  nickname?: string;
  /** Stars. */
  score: number;
  likeCount: number;
  /** This customer likes it. */
  likeStatus: boolean;
  comment: string;
  images?: { path: string }[];
}
