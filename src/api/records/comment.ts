export interface ProductComment {
  commentId: number;
  headUrl?: string;
  nickname?: string;
  /** Number of stars. */
  score: number;
  likeCount: number;
  likeStatus: boolean;
  comment: string;
  images?: { path: string }[];
}
