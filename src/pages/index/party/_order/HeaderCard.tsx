import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { useLang } from '#/store/context';
import { RoomButton } from '../_party/RoomButton';

interface Props {
  isMaster: boolean;
  onGoMenu: () => void;
  /** Absent where it isn't possible. */
  onShare?: () => void;
  onClickCollectMoney?: () => void;
}

export const HeaderCard = observer((props: Props) => {
  const { isMaster, onGoMenu, onShare, onClickCollectMoney } = props;
  const texts = useLang('party');
  const { history_order_detail_thank } = useLang('code');
  return (
    <View style={styles.card}>
      <Icon src="/img/party/content_icon_single_complete1.png" style={styles.icon} />
      <Text role="heading" style={styles.title}>
        {texts.party_order_completed}
      </Text>
      <Text style={styles.text}>
        {isMaster ? history_order_detail_thank : texts.party_order_paid}
      </Text>
      {isMaster && (
        <View style={styles.buttons}>
          <RoomButton isWide text={texts.party_agin_order} onPress={onGoMenu} />
          {onShare && <RoomButton isWide isMain text={texts.party_bill_share} onPress={onShare} />}
          {onClickCollectMoney && (
            <RoomButton isWide text={texts.party_split_bill} onPress={onClickCollectMoney} />
          )}
        </View>
      )}
    </View>
  );
});

const styles = createStyles({
  card: {
    paddingHorizontal: 16,
    paddingVertical: 20,
    borderRadius: 12,
    alignItems: 'center',
    backgroundColor: '#fff',
  },
  icon: { width: 48, height: 48 },
  title: { marginTop: 10, fontSize: 18, lineHeight: 25, fontWeight: '600', color: colors.ink },
  text: { marginTop: 4, fontSize: 13, lineHeight: 18, textAlign: 'center', color: colors.text },
  buttons: { alignSelf: 'stretch', marginTop: 18, flexDirection: 'row', gap: 10 },
});
