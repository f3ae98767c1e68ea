import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { useLang } from '#/store/context';
import { partyTexts } from '#/texts/party';

interface Props {
  isMaster: boolean;
  /** The money has been returned, after a refund or a cancellation. Only the master learns this. */
  isPaidBack: boolean;
  /** Only the master learns this, too. */
  isCancelled: boolean;
  /** False if the bill amounts to nothing: after a refund, or with a coupon. */
  isPaid: boolean;
  onGoMenu: () => void;
  /** Undefined if the bill can't be shared. */
  onShare?: () => void;
  onClickCollectMoney?: () => void;
}

export const HeaderCard = observer((props: Props) => {
  const { isMaster, isPaidBack, isCancelled, isPaid } = props;
  const { onGoMenu, onShare, onClickCollectMoney } = props;
  const texts = useLang('party');
  const { history_order_detail_thank, take_order_already_cancel } = useLang('code');
  const thanks = isMaster ? history_order_detail_thank : isPaid && texts.party_order_paid;
  const about = isPaidBack ? partyTexts.refundedToYou : thanks;
  const title = isCancelled ? take_order_already_cancel : texts.party_order_completed;
  const button = (kind: 'main' | 'second', text: string | undefined, onPress: () => void) => (
    <Button kind={kind} size="medium" text={text} style={styles.button} onPress={onPress} />
  );
  return (
    <Block style={styles.block}>
      {!isPaidBack && !isCancelled && (
        <Icon src="/img/party/content_icon_single_complete1.png" style={styles.icon} />
      )}
      <Text role="heading" style={textStyles.heading}>
        {isPaidBack ? partyTexts.refunded : title}
      </Text>
      {!!about && <Text style={styles.text}>{about}</Text>}
      {isMaster && (
        <View style={styles.buttons}>
          {button('second', texts.party_agin_order, onGoMenu)}
          {onShare && button('main', texts.party_bill_share, onShare)}
          {onClickCollectMoney && button('second', texts.party_split_bill, onClickCollectMoney)}
        </View>
      )}
    </Block>
  );
});

const styles = createStyles({
  block: { alignItems: 'center', gap: 4 },
  icon: { width: 48, height: 48, marginVertical: 6 },
  text: { ...type.text, textAlign: 'center' },
  buttons: { alignSelf: 'stretch', marginTop: 14, flexDirection: 'row', gap: 10 },
  button: { flex: 1, paddingHorizontal: 8 },
});
