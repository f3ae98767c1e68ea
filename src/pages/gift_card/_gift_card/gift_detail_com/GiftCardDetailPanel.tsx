import { observer } from 'mobx-react-lite';
import { type ComponentProps, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { CardFace } from '#/components/giftCard/CardFace';
import { FriendFace } from '#/components/giftCard/FriendFace';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import type { CardState } from '../records/cardStates';
import type { Info } from '../records/InfoLine';
import { type Blessing, BlessingPopup } from './BlessingPopup';

/** What a card's own page tells of it, and what can be done there. */
export interface GiftDetailConfig {
  /** How it stands. */
  title?: string;
  icon?: string;
  color?: string;
  /** At the other end of the title's line. */
  tag?: CardState;
  picture: string;
  /** Nothing on it can be spent. */
  isLocked?: boolean;
  name: string;
  /** Below the name. */
  note?: string;
  /** Why it can't be used any more. */
  warning?: string;
  rows: (Info & { color?: string })[];
  /** At the foot, in a row: the last one is what the page proposes. */
  buttons?: Pick<ComponentProps<typeof Button>, 'kind' | 'text' | 'onPress'>[];
  /** What happens if none of them is pressed. */
  hint?: string;
  onInvoice?: () => void;
  /** What customer service is asked for. */
  request?: string;
  blessing?: Blessing;
}

/** A card as a ticket: its face above the dashes, what is known of it below. */
export const GiftCardDetailPanel = observer((config: GiftDetailConfig) => {
  const { title, icon, color, tag, picture, isLocked, name, note, warning, rows } = config;
  const { buttons, hint, onInvoice, request, blessing } = config;
  const texts = useLang('vopp');
  const [isReading, setIsReading] = useState(false);
  return (
    <>
      <ScrollView contentContainerStyle={styles.page}>
        <View style={styles.ticket}>
          {!!title && (
            <View style={styles.head}>
              {!!icon && <Icon src={icon} style={styles.icon} />}
              <Text role="heading" style={[styles.title, !!color && { color }]}>
                {title}
              </Text>
              {tag && (
                <Text style={[styles.tag, { color: tag.color, backgroundColor: tag.ground }]}>
                  {texts[tag.text]}
                </Text>
              )}
            </View>
          )}
          <CardFace src={picture}>
            {isLocked && (
              <View style={styles.lock}>
                <Icon
                  src="/img/my/member_benefits/me_rights_icon_locked.png"
                  style={styles.lockIcon}
                />
              </View>
            )}
          </CardFace>
          <View style={styles.about}>
            <Text style={textStyles.heading}>{name}</Text>
            {!!note && <Text style={textStyles.text}>{note}</Text>}
            {!!warning && <Text style={styles.warning}>{warning}</Text>}
          </View>
          <View style={styles.tear}>
            <View style={[styles.notch, styles.left]} />
            <View style={styles.dashes} />
            <View style={[styles.notch, styles.right]} />
          </View>
          {rows.map((row) => (
            <DetailRow key={row.label} {...row} />
          ))}
        </View>
        {onInvoice && <Entry text={texts.vopp_card_apply_invoice} onPress={onInvoice} />}
        {!!request && (
          <CustomerServiceButton>
            <Entry text={request} />
          </CustomerServiceButton>
        )}
        {blessing && <Entry text={texts.vopp_card_see_remark} onPress={() => setIsReading(true)} />}
      </ScrollView>
      {buttons && (
        <Foot>
          {!!hint && <Text style={styles.hint}>{hint}</Text>}
          <View style={styles.buttons}>
            {buttons.map((button) => (
              <Button key={button.text} {...button} style={styles.button} />
            ))}
          </View>
        </Foot>
      )}
      {blessing && isReading && (
        <BlessingPopup data={blessing} onHandleClose={() => setIsReading(false)} />
      )}
    </>
  );
});

const DetailRow = ({ label, value, friend, color = colors.ink }: GiftDetailConfig['rows'][0]) => (
  <View style={styles.row}>
    <Text style={textStyles.text}>{label}</Text>
    <View style={styles.value}>
      {friend && <FriendFace src={friend.icon} style={styles.face} />}
      <Text selectable style={[styles.valueText, { color }]}>
        {value}
      </Text>
    </View>
  </View>
);

/** Leads on from the card. */
const Entry = ({ text, onPress }: { text?: string; onPress?: () => void }) => (
  <Tappable style={styles.entry} onPress={onPress}>
    <Text style={styles.entryText}>{text}</Text>
    <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />
  </Tappable>
);

const padding = 20;
const notch = 16;

const styles = createStyles({
  page: { gap: 10, padding: 16, paddingBottom: 34 },
  ticket: { padding, gap: 16, borderRadius: 16, backgroundColor: '#fff' },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  icon: { width: 24, height: 24 },
  title: { ...type.heading, flex: 1 },
  tag: {
    ...type.note,
    marginRight: -padding,
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderTopLeftRadius: 13,
    borderBottomLeftRadius: 13,
  },
  lock: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.5)',
  },
  lockIcon: { width: 48, height: 48 },
  about: { gap: 4 },
  warning: { ...type.text, color: colors.red },
  tear: { height: notch, marginHorizontal: -padding, justifyContent: 'center' },
  dashes: {
    height: 1,
    marginHorizontal: padding,
    borderTopWidth: 1,
    borderStyle: 'dashed',
    borderColor: '#D8D4CF',
  },
  notch: {
    position: 'absolute',
    width: notch,
    height: notch,
    borderRadius: notch / 2,
    backgroundColor: colors.ground,
  },
  left: { left: -notch / 2 },
  right: { right: -notch / 2 },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 16 },
  value: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 8,
  },
  valueText: { ...type.text, flexShrink: 1, textAlign: 'right', fontVariant: ['tabular-nums'] },
  face: { width: 24, height: 24, borderRadius: 12 },
  entry: {
    minHeight: 52,
    paddingVertical: 8,
    paddingHorizontal: padding,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderRadius: 12,
    backgroundColor: '#fff',
  },
  entryText: { ...type.label, flex: 1 },
  arrow: { width: 16, height: 16 },
  hint: { ...type.note, marginBottom: 10, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
});
