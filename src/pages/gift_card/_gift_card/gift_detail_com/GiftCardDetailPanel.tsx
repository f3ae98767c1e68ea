import { observer } from 'mobx-react-lite';
import { type ComponentProps, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { GradientView } from '#/platform/GradientView';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import type { CardState } from '../records/cardStates';
import { type Blessing, BlessingPopup } from './BlessingPopup';
import { Ticket, type TicketProps } from './Ticket';

export interface GiftDetailConfig extends Omit<TicketProps, 'children'> {
  state?: CardState;
  /** Buttons at the bottom; the recommended one comes last. */
  buttons?: Pick<ComponentProps<typeof Button>, 'kind' | 'text' | 'onPress'>[];
  /** Explains what happens if the customer presses none of the buttons. */
  hint?: string;
  onInvoice?: () => void;
  /** Text for customer service. */
  request?: string;
  blessing?: Blessing;
}

export const GiftCardDetailPanel = observer((config: GiftDetailConfig) => {
  const { state, buttons = [], hint, onInvoice, request, blessing, ...ticket } = config;
  const texts = useLang('vopp');
  const [isReading, setIsReading] = useState(false);
  return (
    <>
      <ScrollView contentContainerStyle={styles.page}>
        {ticket.isNew && (
          <>
            <GradientView startColor="#F3DFC4" endColor={colors.ground} style={styles.glow} />
            {state && <Head state={state} isLarge />}
          </>
        )}
        <Ticket {...ticket}>{state && !ticket.isNew && <Head state={state} />}</Ticket>
        {onInvoice && <Entry text={texts.vopp_card_apply_invoice} onPress={onInvoice} />}
        {!!request && (
          <CustomerServiceButton>
            <Entry text={request} />
          </CustomerServiceButton>
        )}
        {blessing && <Entry text={texts.vopp_card_see_remark} onPress={() => setIsReading(true)} />}
      </ScrollView>
      {buttons.length > 0 && (
        <Foot>
          {!!hint && <Text style={styles.hint}>{hint}</Text>}
          <View style={styles.buttons}>
            {buttons.map((button, index) => (
              <Button
                key={button.text}
                {...button}
                style={index === buttons.length - 1 && styles.proposed}
              />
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

const Head = observer(({ state, isLarge }: { state: CardState; isLarge?: boolean }) => {
  const texts = useLang('vopp');
  const { icon, text, color } = state;
  return (
    <View style={[styles.head, isLarge && styles.largeHead]}>
      {!!icon && <Icon src={icon} style={isLarge ? styles.largeIcon : styles.icon} />}
      <Text role="heading" style={[isLarge ? textStyles.title : textStyles.heading, { color }]}>
        {texts[text]}
      </Text>
    </View>
  );
});

/** A row that links to another page. */
const Entry = ({ text, onPress }: { text?: string; onPress?: () => void }) => (
  <Tappable style={styles.entry} onPress={onPress}>
    <Text style={styles.entryText}>{text}</Text>
    <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />
  </Tappable>
);

const styles = createStyles({
  page: { gap: 10, padding: 16, paddingBottom: 34 },
  glow: { position: 'absolute', top: 0, left: 0, right: 0, height: 260 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  largeHead: { flexDirection: 'column', paddingTop: 8, paddingBottom: 12 },
  icon: { width: 24, height: 24 },
  largeIcon: { width: 44, height: 44 },
  entry: {
    minHeight: 52,
    paddingVertical: 8,
    paddingHorizontal: 16,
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
  proposed: { flex: 1 },
});
