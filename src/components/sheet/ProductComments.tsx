import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { Text, View } from 'react-native';
import { previewImage } from '#/adapter/imageUtil';
import { track } from '#/api/analytics';
import { getProductComments, postStarComment } from '#/api/evaluation';
import type { ProductComment } from '#/api/records/comment';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { createStyles, textScale, u } from '#/framework/units';
import { Answer } from '#/kit/Answer';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';
import { RotatingView } from './RotatingView';

const loadAfter = 1000;
const starTime = 400;
/** Longer comments are folded to this many lines. */
const foldedLines = 3;
const foldedHeight = () => u(type.text.lineHeight * foldedLines) * textScale();
const picturesShown = 3;

interface Props {
  productId: number;
}

/** Customers' reviews of a product, for shops in mainland China. */
export const ProductComments = observer(({ productId }: Props) => {
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const [answer] = useState(() => new Answer(getProductComments));

  // Loads late, because most customers never scroll down to the reviews.
  useEffect(() => {
    const startTime = Date.now();
    const timer = setTimeout(() => {
      const { id } = bags.shop;
      if (productId && id) void answer.load(productId, id);
    }, loadAfter);
    return () => {
      answer.forget();
      clearTimeout(timer);
      const data = { startTime, endTime: Date.now() };
      track(IEventName.GOODS_DETAIL_STAY_TIME, '商品选购弹窗停留时长', data);
    };
  }, [answer, bags, productId]);

  if (bags.shop.region_code !== 'CN') return null;
  const comments = answer.data?.records ?? [];
  return (
    <View>
      {answer.isLoading ? (
        <View style={styles.loading}>
          <RotatingView enable duration={2} iterationCount="infinite" width={u(16)} height={u(16)}>
            <Icon src="/img/common/ic_sunflower_loading.png" style={styles.flower} />
          </RotatingView>
          <Text style={styles.loadingText}>{texts.common_loading}</Text>
        </View>
      ) : null}
      {comments.length ? <Text style={styles.heading}>{menuTexts.productComments}</Text> : null}
      {comments.map((comment, index) => (
        <Comment
          key={comment.commentId}
          comment={comment}
          productId={productId}
          isLast={index === comments.length - 1}
        />
      ))}
    </View>
  );
});

interface CommentProps {
  comment: ProductComment;
  productId: number;
  isLast: boolean;
}

const Comment = observer(({ comment, productId, isLast }: CommentProps) => {
  const { commentId, headUrl, nickname, score, likeCount, likeStatus, images } = comment;
  const texts = useLang('index');
  const { user, shoppingBagStore } = useStores();
  const [star, setStar] = useState<'none' | 'turning' | 'given'>('none');
  const [isLong, setIsLong] = useState(false);
  const [isUnfolded, setIsUnfolded] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const isLiked = likeStatus || star === 'given';
  const like = async () => {
    setStar('turning');
    timer.current = setTimeout(() => setStar('given'), starTime);
    const { code } = await postStarComment(commentId);
    if (code !== 0) return;
    const data = { productId, shopId: shoppingBagStore.shop.id, commentId };
    track(IEventName.GOODS_COMMENT_STAR, '商品评论点赞', data);
  };
  const press = () => {
    if (likeStatus || star !== 'none') return;
    void user.checkLoginPipeline({ loginCallBack: () => void like() });
  };

  const isFolded = isLong && !isUnfolded;
  const urls = images.map(({ path }) => path);
  return (
    <View style={[styles.comment, !isLast && styles.line]}>
      <View style={styles.head}>
        {headUrl ? (
          <PlainImage isPhoto style={styles.avatar} uri={headUrl} />
        ) : (
          <Icon src="/img/index/ic_comment_default_avatar.png" style={styles.avatar} />
        )}
        <Text numberOfLines={1} style={styles.nickname}>
          {nickname || texts.common_default_nickname}
        </Text>
        <StarScore score={score} />
        <View style={styles.space} />
        <Text style={[styles.likes, isLiked && styles.liked]}>
          {likeCount + (star === 'given' ? 1 : 0)}
        </Text>
        <Tappable
          aria-label={menuTexts.productCommentLike}
          aria-pressed={isLiked}
          hitSlop={6}
          onPress={press}
        >
          <Icon
            src={star === 'turning' ? stars.turning : isLiked ? stars.given : stars.none}
            style={styles.star}
          />
        </Tappable>
      </View>
      <Text
        numberOfLines={isFolded ? foldedLines : undefined}
        style={styles.text}
        onLayout={({ nativeEvent }) => {
          // Allows for rounding.
          if (nativeEvent.layout.height > foldedHeight() + 1) setIsLong(true);
        }}
      >
        {comment.comment}
      </Text>
      {isFolded ? (
        <Tappable hitSlop={6} onPress={() => setIsUnfolded(true)}>
          <Text style={styles.unfold}>{menuTexts.productCommentUnfold}</Text>
        </Tappable>
      ) : null}
      {urls.length ? (
        <View style={styles.pictures}>
          {urls.slice(0, picturesShown).map((uri, index) => (
            <Tappable
              key={uri}
              aria-label={`${index + 1} / ${urls.length}`}
              onPress={() => void previewImage({ urls, currentUrl: uri })}
            >
              <PlainImage isPhoto style={styles.picture} uri={uri} />
            </Tappable>
          ))}
        </View>
      ) : null}
    </View>
  );
});

const stars = {
  none: '/img/index/ic_comment_star_n.png',
  turning: '/img/index/ic_comment_star_g.gif',
  given: '/img/index/ic_comment_star_p.png',
};

export function StarScore({ score = 0 }: { score?: number }) {
  return (
    <View style={styles.score}>
      {Array.from({ length: Math.ceil(Math.max(0, score)) }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a star is its place.
        <Icon key={index} src="/img/index/ic_comment_star_score.png" style={styles.scoreStar} />
      ))}
    </View>
  );
}

const styles = createStyles({
  loading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    padding: 16,
  },
  flower: { width: 16, height: 16 },
  loadingText: type.note,
  heading: { ...type.item, marginTop: 24, marginBottom: 4 },
  comment: { paddingTop: 12, paddingBottom: 16 },
  line: { borderBottomWidth: 0.5, borderBottomColor: colors.line },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  avatar: { width: 24, height: 24, borderRadius: 12 },
  nickname: { ...type.note, maxWidth: 110, color: colors.text },
  space: { flex: 1 },
  likes: type.note,
  liked: { color: colors.gold },
  star: { width: 22, height: 22 },
  text: { ...type.text, marginTop: 6, marginLeft: 30 },
  unfold: { ...type.note, marginTop: 4, marginLeft: 30, color: colors.link },
  pictures: { marginTop: 8, marginLeft: 30, flexDirection: 'row', gap: 8 },
  picture: { width: 72, height: 72, borderRadius: 6 },
  score: { flexDirection: 'row', gap: 2 },
  scoreStar: { width: 10, height: 10 },
});
