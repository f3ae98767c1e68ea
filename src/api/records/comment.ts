import { recordOf } from '#/utils/shape';
import { pageFrom } from './page';

export interface ProductComment {
  commentId: number;
  headUrl: string;
  nickname: string;
  /** Number of stars. */
  score: number;
  likeCount: number;
  likeStatus: boolean;
  comment: string;
  images: { path: string }[];
}

export const productCommentsIn = pageFrom(
  recordOf<ProductComment>(
    {
      commentId: 0,
      headUrl: '',
      nickname: '',
      score: 0,
      likeCount: 0,
      likeStatus: false,
      comment: '',
      images: [{ path: '' }],
    },
    'commentId',
  ),
);
