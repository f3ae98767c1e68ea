import { action, computed, observable, observableRef } from 'mobx';
import { Text } from 'react-native';
import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { asksForLogin, readAs } from '#/api/client';
import { getCommentLabels, getScoreItemList, postOrderComment } from '#/api/evaluation';
import type { UploadedPicture } from '#/api/imageUpload';
import {
  DeliveryCompanyId,
  type OrderCommentForm,
  SatisfactionLevel,
  type ScoreLabelChoice,
} from '#/api/records/evaluation';
import { askWithoutPhoto } from '#/components/askWithoutPhoto';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { ImageChooseView } from '#/components/ImageChooseView';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { TextField } from '#/platform/TextField';
import { companyIcon } from '#/rules/orders/orderState';
import { like } from '#/utils/shape';
import { CardLine } from '../_order/DetailCard';
import { CupBar } from './_evaluation/CupBar';
import type { ChoiceValue } from './_evaluation/choiceValue';
import { askGoods } from './_evaluation/goods';
import { gradeText } from './_evaluation/grades';
import { MultiChoiceList } from './_evaluation/MultiChoiceList';
import { type Mentions, mention, withGoods } from './_evaluation/mentions';
import { ScoreLabels } from './_evaluation/ScoreLabels';
import { StarBar } from './_evaluation/StarBar';
import { StarTipText } from './_evaluation/StarTipText';
import { labelsByLevel, scoreEntries } from './_evaluation/scores';

const longest = 200;

const { SHUNFENG, MEITUAN, TONGDA, JINGDONG, DADA } = DeliveryCompanyId;
const companies = {
  [SHUNFENG]: 'evaluation_shunfeng',
  [MEITUAN]: 'evaluation_meituan',
  [TONGDA]: 'evaluation_tongda',
  [JINGDONG]: 'evaluation_jingdong',
  [DADA]: 'evaluation_dada',
} as const;

interface Answers {
  score: number;
  satisfaction: SatisfactionLevel;
  riderLabelGroup: number;
  /** Joined by commas. */
  riderLabelIds: string;
  scoreLabels: ScoreLabelChoice[];
  mentions: Mentions;
  pictures: UploadedPicture[];
}

const blank: Answers = {
  score: 5,
  satisfaction: SatisfactionLevel.MAN_YI,
  riderLabelGroup: 0,
  riderLabelIds: '',
  scoreLabels: [],
  mentions: { text: '', ids: [], chosen: [] },
  pictures: [],
};

/** Form to review an order: shop, rider and drinks. */
export default class EvaluationPage extends Page<RouteParams['/pages/code/evaluation/index']> {
  static override settings = { backgroundColor: colors.ground, disableScroll: true };

  private readonly begun = this.keeps(like(blank), () => this.answers) ?? blank;
  @observable accessor score = this.begun.score;
  @observable accessor satisfaction = this.begun.satisfaction;
  @observableRef accessor mentions = this.begun.mentions;
  @observable private accessor isSending = false;

  // Labels and goods to choose from. The form works without them, too.
  private readonly scoreItems = this.answerTo((orderId: string) =>
    getScoreItemList(orderId).then(readAs(scoreEntries)),
  );
  private readonly riderLabels = this.answerTo(() =>
    getCommentLabels().then(readAs(({ rider_label }) => labelsByLevel(rider_label))),
  );
  private readonly goods = this.answerTo(askGoods);

  /** Satisfaction level plus one; 0 until the customer has rated the rider. */
  private riderLabelGroup = this.begun.riderLabelGroup;
  private riderLabelIds = this.begun.riderLabelIds;
  private scoreLabels = this.begun.scoreLabels;
  private pictures = this.begun.pictures;
  private lacksPicture = false;
  private isSent = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('evaluation').evaluation_title);
    this.takes('onSelectGoods', this.mentionGoods);
    this.closeForNextCustomer();
    this.onReconnect(this.load);
  }

  override componentDidShow() {
    if (this.isSent) this.finish();
    else this.load();
  }

  private load = () => {
    const { orderId } = this.params;
    // Loading these again would clear the customer's choices.
    if (!this.riderLabels.data) void this.riderLabels.load();
    if (orderId && !this.scoreItems.data) void this.scoreItems.load(orderId);
    if (orderId && !this.goods.data) void this.goods.load(orderId);
  };

  // The customer's answers

  @action private rateRider = (level: SatisfactionLevel) => {
    // The new level may offer no labels that would replace those of the old one.
    if (level !== this.satisfaction) this.riderLabelIds = '';
    this.satisfaction = level;
    this.riderLabelGroup = level + 1;
  };

  private chooseRiderLabels = (chosen: ChoiceValue[]) => {
    this.riderLabelIds = chosen.map(({ id }) => id).join(',');
  };

  @action private rateShop = (score: number) => {
    this.score = score;
  };

  private changeScoreLabels = (choices: ScoreLabelChoice[]) => {
    this.scoreLabels = choices;
  };

  @action private write = (text: string) => {
    this.mentions = { ...this.mentions, text };
  };

  @action private mentionChips = (chosen: ChoiceValue[]) => {
    this.mentions = mention(this.mentions, chosen);
  };

  @action private mentionGoods = (goods: ChoiceValue[]) => {
    this.mentions = withGoods(this.mentions, goods);
  };

  private get answers(): Answers {
    const { score, satisfaction, riderLabelGroup, riderLabelIds } = this;
    const { scoreLabels, mentions, pictures } = this;
    return { score, satisfaction, riderLabelGroup, riderLabelIds, scoreLabels, mentions, pictures };
  }

  // Sending

  private get isDelivered() {
    return this.params.isTakeaway === 'true';
  }

  private get form(): OrderCommentForm {
    const { text, ids } = this.mentions;
    return {
      comment: text,
      delivery_appraise: this.isDelivered ? this.satisfaction : null,
      draft: false,
      form_id: '',
      image_id: this.pictures.map(({ id }) => id),
      label: this.scoreLabels,
      order_id: Number(this.params.orderId),
      rider_label: this.isDelivered
        ? {
            content: this.riderLabelIds,
            id: 0,
            label_group_id: this.riderLabelGroup,
            rider_label_content: '',
          }
        : null,
      score: this.score,
      selected_item_form_list: ids.map((order_item_id) => ({ order_item_id })),
      channel: 'A',
    };
  }

  private submit = () => {
    if (this.params.orderId) {
      void this.user.checkLoginPipeline({ loginCallBack: () => this.send() });
    }
  };

  private async send() {
    if (this.lacksPicture && !(await askWithoutPhoto())) return;
    this.lacksPicture = false;
    if (this.isSending || this.isSent) return;
    this.setSending(true);
    const isAwaited = this.awaits('sent');
    const { code, msg } = await postOrderComment(this.form);
    this.setSending(false);
    this.isSent = code === 0;
    if (this.isSent) return this.finish();
    if (isAwaited() && asksForLogin(code)) return this.submit();
    tell(msg || this.texts('evaluation').common_request_error);
  }

  @action private setSending(isSending: boolean) {
    this.isSending = isSending;
  }

  /** The customer may have opened another page meanwhile: they are thanked when they return. */
  private finish() {
    if (this.isInView) Navigator.redirect(url(routes.evaluationFinish, { score: this.score }));
  }

  // The screen

  @computed private get company() {
    const { company } = this.params;
    const name = this.isDelivered && companies[Number(company) as DeliveryCompanyId];
    return name && { name, icon: companyIcon({ company: Number(company) }) };
  }

  private rider() {
    const { company, satisfaction } = this;
    if (!company) return null;
    const title = this.texts('evaluation')[company.name];
    const labels = this.riderLabels.data?.get(satisfaction);
    return (
      <Block icon={company.icon} title={title}>
        <CupBar aria-label={title} value={satisfaction} onClick={this.rateRider} />
        {satisfaction === SatisfactionLevel.BU_MAN_YI && (
          <CustomerServiceButton>
            <StarTipText type="bumanyi" rider />
          </CustomerServiceButton>
        )}
        {satisfaction === SatisfactionLevel.YI_BAN && <StarTipText type="yiban" rider />}
        {labels && (
          <MultiChoiceList
            values={labels}
            first={this.riderLabelIds.split(',').map(Number)}
            onChoice={this.chooseRiderLabels}
          />
        )}
      </Block>
    );
  }

  private shop() {
    const { score } = this;
    const { shopName } = this.params;
    const { data: scoreItems } = this.scoreItems;
    return (
      <Block icon="/img/code/evaluation/ic_logo.png" title={shopName}>
        <StarBar aria-label={shopName} defaultScore={score} onClick={this.rateShop} />
        <Text style={styles.grade}>{gradeText(this.texts('evaluation'), score)}</Text>
        {score <= 3 && (
          <CustomerServiceButton>
            <StarTipText type="bumanyi" />
          </CustomerServiceButton>
        )}
        {!!scoreItems?.length && (
          <ScoreLabels
            scoreLabels={scoreItems}
            first={this.scoreLabels}
            onChange={this.changeScoreLabels}
          />
        )}
      </Block>
    );
  }

  private words() {
    const { text } = this.mentions;
    const { data: goods } = this.goods;
    const texts = this.texts('evaluation');
    return (
      <Block>
        <TextField
          multiline
          aria-label={texts.evaluation_place_holder}
          placeholder={texts.evaluation_place_holder}
          placeholderTextColor={colors.quiet}
          // Mentions may exceed the limit. The text can then only be shortened.
          maxLength={Math.max(longest, text.length)}
          value={text}
          style={styles.input}
          onChangeText={this.write}
        />
        <Text style={styles.count}>
          {text.length}/{longest}
        </Text>
        <ImageChooseView
          pictures={this.pictures}
          onImgsChoose={(pictures) => {
            this.pictures = pictures;
          }}
          onMissing={(isMissing) => {
            this.lacksPicture = isMissing;
          }}
        />
        {!!goods?.length && (
          <>
            <CardLine />
            <Text style={styles.mentions}>
              {texts.evaluation_mark_goods} ({goods.length})
            </Text>
            <MultiChoiceList
              values={goods}
              first={this.mentions.chosen.map(({ id }) => id)}
              gravity="left"
              pattern="grey"
              onChoice={this.mentionChips}
            />
          </>
        )}
      </Block>
    );
  }

  render() {
    const texts = this.texts('evaluation');
    const login = [this.riderLabels, this.scoreItems, this.goods].find(({ obstacle }) =>
      asksForLogin(obstacle?.code),
    );
    return (
      <LoginWrapper resMainData={login?.obstacle} onReLoad={this.load}>
        <Blocks>
          {this.rider()}
          {this.shop()}
          {this.words()}
        </Blocks>
        <Foot>
          <Button
            text={this.isSending ? texts.common_send : texts.evaluation_submit}
            isAtWork={this.isSending}
            onPress={this.submit}
          />
        </Foot>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  grade: { ...type.label, textAlign: 'center' },
  input: { ...type.text, height: 96, padding: 0, color: colors.ink, textAlignVertical: 'top' },
  count: { ...type.note, textAlign: 'right' },
  mentions: type.label,
});
