import { observer } from 'mobx-react-lite';
import { Image, ScrollView, Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { type GiftLinkDetail, GiftLinkStatus } from '#/api/records/giftCard';
import { CardFace } from '#/components/giftCard/CardFace';
import { cardShop } from '#/components/giftCard/entries';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { Reveal } from '#/kit/Reveal';
import { TextLink } from '#/kit/TextLink';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { getSystemInfoSync } from '#/platform/systemInfo';
import { useLang, useStores } from '#/store/context';
import { money } from '#/utils/money';

interface Props {
  gift: GiftLinkDetail;
  /** The customer has taken it. */
  isMine: boolean;
  onTake: () => void;
  onSeeMine: () => void;
}

/** What a friend of the sender's sees: a present to be unwrapped, or why there is none any more. */
export const GiftLinkReceiverView = observer((props: Props) => {
  const { gift, isMine } = props;
  const isGone = !isMine && !!gift.cardStatus;
  return isGone ? <GonePresent gift={gift} /> : <Present {...props} />;
});

const Present = observer(({ gift, isMine, onTake, onSeeMine }: Props) => {
  const texts = useLang('vopp');
  const { senderIcon, senderName: name, remark, cardPic, cardName, cardAmount, showTab } = gift;
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      {/* The light of the card itself. */}
      <Image alt="" blurRadius={40} source={{ uri: getSrc(cardPic, 200) }} style={styles.light} />
      <View style={styles.veil} />
      {pearls.map((pearl) => (
        <Icon key={pearl.left} src="/img/my/gift_card/giftcard_img_bobo.png" style={pearl} />
      ))}
      <View style={[styles.greeting, { paddingTop: getSystemInfoSync().statusBarHeight }]}>
        <Icon src={senderIcon || '/img/common/icon_avatar_default.png'} style={styles.face} />
        <Text role="heading" style={styles.heading}>
          {LangStore.template(texts.vopp_gift_from, { name })}
        </Text>
        {!!remark && (
          <Reveal after={500} style={styles.bubble}>
            <View style={styles.tip} />
            <Text style={styles.words}>{remark}</Text>
          </Reveal>
        )}
      </View>
      <View style={styles.table}>
        <View style={styles.cloth} />
        <Reveal after={1000} style={styles.present}>
          <CardFace src={cardPic} />
          <View style={styles.caption}>
            <Text style={styles.name}>{cardName}</Text>
            {showTab && <Text style={styles.amount}>{money(cardAmount, 'CNY')}</Text>}
          </View>
          <View style={styles.foot}>
            {isMine && <Text style={styles.note}>{texts.vopp_gift_is_mine}</Text>}
            <Button
              kind="gold"
              text={isMine ? texts.vopp_gift_see_mine : texts.vopp_gift_take}
              onPress={isMine ? onSeeMine : onTake}
            />
          </View>
        </Reveal>
      </View>
    </ScrollView>
  );
});

const GonePresent = observer(({ gift }: Pick<Props, 'gift'>) => {
  const texts = useLang('vopp');
  const { user } = useStores();
  const { senderIcon, senderName: name, cardPic, cardStatus } = gift;
  const [heading, text] = {
    [GiftLinkStatus.SENDE_OUT]: [texts.vopp_gift_taken, texts.vopp_gift_taken_tip],
    [GiftLinkStatus.CANCELLED]: [
      texts.vopp_gift_withdrawn,
      LangStore.template(texts.vopp_gift_withdrawn_tip, { name }),
    ],
  }[cardStatus ?? 0] ?? [texts.vopp_gift_late, texts.vopp_gift_late_tip];
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <View style={[styles.light, styles.shade]} />
      <View style={[styles.greeting, { paddingTop: getSystemInfoSync().statusBarHeight }]}>
        <Icon src={senderIcon || '/img/common/icon_avatar_default.png'} style={styles.face} />
        <Text style={styles.note}>{LangStore.template(texts.vopp_gift_from, { name })}</Text>
      </View>
      <View style={styles.table}>
        <View style={styles.cloth} />
        <View style={styles.present}>
          <CardFace src={cardPic} style={styles.gone} />
          <View style={styles.why}>
            <Text role="heading" style={styles.heading}>
              {heading}
            </Text>
            <Text style={styles.text}>{text}</Text>
          </View>
          <TextLink
            text={texts.vopp_card_me_want_to_send}
            href={cardShop(user)}
            style={styles.link}
          />
        </View>
      </View>
    </ScrollView>
  );
});

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#fff' },
  content: { flexGrow: 1 },
  light: { position: 'absolute', top: -60, left: -60, width: 495, height: 560 },
  veil: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: 520,
    backgroundColor: 'rgba(255, 250, 243, 0.66)',
  },
  shade: { backgroundColor: '#E6E3DF' },
  greeting: { alignItems: 'center', paddingHorizontal: 28 },
  face: {
    width: 64,
    height: 64,
    marginTop: 36,
    borderWidth: 3,
    borderColor: '#fff',
    borderRadius: 32,
    backgroundColor: colors.awaited,
  },
  heading: { ...type.title, marginTop: 12, textAlign: 'center' },
  bubble: {
    alignSelf: 'stretch',
    marginTop: 18,
    paddingVertical: 14,
    paddingHorizontal: 18,
    borderRadius: 16,
    backgroundColor: '#fff',
    boxShadow: '0 6px 18px rgba(80, 50, 20, 0.1)',
  },
  tip: {
    position: 'absolute',
    top: -6,
    alignSelf: 'center',
    width: 14,
    height: 14,
    borderRadius: 3,
    backgroundColor: '#fff',
    transform: [{ rotate: '45deg' }],
  },
  words: { ...type.item, lineHeight: 26, fontWeight: '400', textAlign: 'center' },
  table: { flexGrow: 1, paddingTop: 24 },
  cloth: {
    position: 'absolute',
    top: 120,
    bottom: 0,
    left: -150,
    right: -150,
    borderTopLeftRadius: 340,
    borderTopRightRadius: 340,
    backgroundColor: '#fff',
  },
  present: { flexGrow: 1, paddingHorizontal: 28 },
  caption: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'baseline',
    gap: 12,
    marginTop: 14,
  },
  name: { ...type.item, flexShrink: 1 },
  amount: type.heading,
  foot: { flexGrow: 1, justifyContent: 'flex-end', gap: 10, paddingVertical: 24 },
  note: { ...type.text, textAlign: 'center' },
  gone: { opacity: 0.55 },
  why: { alignItems: 'center', marginTop: 12, gap: 6 },
  text: { ...type.text, textAlign: 'center' },
  link: { alignSelf: 'center', marginTop: 24 },
});

const pearls = [
  { left: 22, top: 96, size: 44 },
  { left: 318, top: 64, size: 30 },
  { left: 290, top: 150, size: 58, opacity: 0.5 },
  { left: 60, top: 190, size: 30, opacity: 0.5 },
  { left: 340, top: 250, size: 44 },
].map(
  ({ size, ...place }) =>
    createStyles({ pearl: { position: 'absolute', width: size, height: size, ...place } }).pearl,
);
