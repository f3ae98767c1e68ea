import { ScrollView, Text } from 'react-native';
import { previewImage } from '#/adapter/imageUtil';
import { getOrderComment } from '#/api/evaluation';
import { type CommentReply, DeliveryCompanyId, type OrderComment } from '#/api/records/evaluation';
import { Answered } from '#/components/Answered';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { type } from '#/kit/type';
import { listText, together } from '#/lang/phrases';
import { CardLine } from '#/pages/code/_order/DetailCard';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { timeFormat } from '#/utils/timeUtils';
import { CupBar } from '../_evaluation/CupBar';
import { gradeText } from '../_evaluation/grades';
import { StarBar } from '../_evaluation/StarBar';

const { SHUNFENG, MEITUAN, TONGDA, JINGDONG } = DeliveryCompanyId;
const companies: Record<
  number,
  { name: `evaluation_${'shunfeng' | 'meituan' | 'tongda' | 'jingdong'}`; icon: string }
> = {
  [SHUNFENG]: { name: 'evaluation_shunfeng', icon: '/img/take/order-shunfeng-avator.png' },
  [MEITUAN]: { name: 'evaluation_meituan', icon: '/img/take/order-meituan-avator.png' },
  [TONGDA]: { name: 'evaluation_tongda', icon: '/img/take/order-TD-avator.png' },
  [JINGDONG]: { name: 'evaluation_jingdong', icon: '/img/take/order-JD-avator.png' },
};

const quoted = (text: string) => (text ? `“${text}”` : '');
const labelText = (labels: OrderComment['rider_label']) =>
  quoted(listText(labels.map(({ content }) => content)));

/** The customer's review of an order, with the shop's reply. */
export default class EvaluationDetailPage extends Page<
  RouteParams['/pages/code/evaluation/detail/index']
> {
  static override settings = { backgroundColor: colors.ground, disableScroll: true };

  readonly comment = this.answerTo(() => getOrderComment(this.params.orderId ?? ''));

  override componentDidMount() {
    this.setTitle(() => this.texts('evaluation').evaluation_title);
    this.closeForNextCustomer();
    void this.comment.load();
  }

  private rider({ delivery_appraise, rider_label }: OrderComment) {
    const { isTakeaway, company } = this.params;
    const found = isTakeaway === 'true' && companies[Number(company)];
    if (!found) return null;
    const labels = labelText(rider_label);
    return (
      <Block icon={found.icon} title={this.texts('evaluation')[found.name]}>
        <CupBar clickable={false} value={delivery_appraise} />
        {!!labels && <Text style={styles.labels}>{labels}</Text>}
      </Block>
    );
  }

  private shop({ score, label_content, comment, images }: OrderComment) {
    const { shopName } = this.params;
    if (!shopName) return null;
    const labels = labelText(label_content);
    return (
      <Block icon="/img/my/user_center/login_ico_head.png" title={shopName}>
        {!!score && (
          <>
            <StarBar clickable={false} defaultScore={score} />
            <Text style={styles.grade}>{gradeText(this.texts('evaluation'), score)}</Text>
          </>
        )}
        {!!labels && <Text style={styles.labels}>{labels}</Text>}
        {(!!comment || images.length > 0) && <CardLine />}
        {!!comment && <Text style={styles.comment}>{comment}</Text>}
        <Pictures pictures={images} />
      </Block>
    );
  }

  private reply = ({ replied_at = '', reply, reply_images }: CommentReply, index: number) => {
    const texts = this.texts('evaluation');
    const time = timeFormat(replied_at, 'hh:mm');
    const half = Number.parseInt(time, 10) < 12 ? texts.evaluation_am : texts.evaluation_pm;
    return (
      <Block
        key={index}
        title={texts.evaluation_reply_title}
        end={<Text style={styles.time}>{time && together(half, time)}</Text>}
      >
        <Text style={styles.comment}>{quoted(reply)}</Text>
        <Pictures pictures={reply_images} isLarge />
      </Block>
    );
  };

  private evaluation = (comment: OrderComment) => (
    <Blocks>
      {this.rider(comment)}
      {this.shop(comment)}
      {comment.is_reply === 1 && comment.reply.map(this.reply)}
    </Blocks>
  );

  render() {
    return <Answered answer={this.comment}>{this.evaluation}</Answered>;
  }
}

/** Row of pictures; a tap opens them in full screen. */
function Pictures({ pictures, isLarge }: { pictures: OrderComment['images']; isLarge?: boolean }) {
  if (!pictures.length) return null;
  const urls = pictures.map(({ url }) => url);
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.pictures}>
      {urls.map((address, index) => (
        <Tappable
          key={address}
          role="img"
          aria-label={`${index + 1}/${urls.length}`}
          style={styles.picture}
          onPress={() => void previewImage({ urls, currentUrl: address })}
        >
          <PlainImage isPhoto uri={address} style={isLarge ? styles.large : styles.small} />
        </Tappable>
      ))}
    </ScrollView>
  );
}

const styles = createStyles({
  grade: { ...type.label, textAlign: 'center' },
  labels: { ...type.note, textAlign: 'center' },
  comment: type.text,
  pictures: { flexGrow: 0 },
  picture: { marginRight: 8 },
  small: { width: 72, height: 72, borderRadius: 6 },
  large: { width: 98, height: 98, borderRadius: 6 },
  time: type.note,
});
