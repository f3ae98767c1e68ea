import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { track } from '#/api/analytics';
import type { DeliveryAddress } from '#/api/records/address';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { PullTransverse } from '#/kit/PullTransverse';
import { textStyles, type } from '#/kit/type';
import { placeText, receiverText } from '#/lang/receiver';
import { openEditor } from '#/pages/index/settlement/_address/editor';
import { Tappable } from '#/platform/Tappable';
import { cityLabel } from '#/rules/shop/delivery';
import { useLang } from '#/store/context';
import { addressTexts } from '#/texts/address';

interface Props {
  address: DeliveryAddress;
  borderTop: boolean;
  onSelectAction: (address: DeliveryAddress) => void;
  onDeleteAction: (address: DeliveryAddress) => void;
  /** Id of the address in use. */
  chooseNow?: number;
  invalid?: boolean;
  isSeckill: boolean;
  /** The address is the nearest one to the customer, which is reported. */
  isNearest?: boolean;
}

/** A row of the address book. A tap chooses the address, a swipe deletes it. */
export const AddressListItem = observer((props: Props) => {
  const { address, borderTop, onSelectAction, onDeleteAction } = props;
  const { chooseNow, invalid = false, isSeckill, isNearest = false } = props;
  const texts = useLang('address');
  const isChosen = chooseNow === address.id;
  const city = cityLabel(address.complete_address);
  const remove = () => onDeleteAction(address);

  useEffect(() => {
    const data = { buttonType: 'NEAREST_ADDRESS' };
    if (isNearest) track(IEventName.NEAREST_ADDRESS, '最近的收货地址', data);
  }, [isNearest]);

  return (
    <PullTransverse uniqueValue={address.id} onDelete={remove}>
      <View style={[styles.row, borderTop && styles.border]}>
        <Tappable
          aria-selected={isChosen}
          aria-disabled={invalid}
          accessibilityActions={[{ name: 'delete', label: texts.common_delete }]}
          onAccessibilityAction={remove}
          style={styles.content}
          onPress={() => !invalid && onSelectAction(address)}
        >
          {isChosen ? <Icon src="/img/my/icon_selected.png" style={styles.check} /> : null}
          <View style={styles.texts}>
            <Text style={[textStyles.item, invalid && styles.dim]}>{placeText(address)}</Text>
            <Text style={[textStyles.text, invalid && styles.dim]}>{receiverText(address)}</Text>
            {address.is_default === 1 || city ? (
              <View style={[styles.tags, invalid && styles.dimTags]}>
                {address.is_default === 1 ? (
                  <Text style={[styles.tag, styles.default]}>{addressTexts.isDefault}</Text>
                ) : null}
                {city ? <Text style={styles.tag}>{city}</Text> : null}
              </View>
            ) : null}
          </View>
        </Tappable>
        <Tappable
          aria-label={`${addressTexts.edit} ${address.address}`}
          style={styles.edit}
          onPress={() => openEditor(address, isSeckill)}
        >
          <Icon src="/img/common/menu_icon_edit.png" style={styles.editIcon} />
        </Tappable>
      </View>
    </PullTransverse>
  );
});

const styles = createStyles({
  row: { flexDirection: 'row', backgroundColor: '#fff' },
  border: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
  content: {
    flex: 1,
    paddingVertical: 14,
    paddingLeft: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
  },
  check: { width: 18, height: 18 },
  texts: { flex: 1, gap: 5 },
  dim: { color: colors.off },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  dimTags: { opacity: 0.5 },
  tag: {
    ...type.mark,
    paddingVertical: 1,
    paddingHorizontal: 5,
    borderRadius: 3,
    backgroundColor: colors.ground,
  },
  default: { color: colors.link, backgroundColor: colors.hint },
  edit: { width: 52, alignItems: 'center', justifyContent: 'center' },
  editIcon: { width: 20, height: 20 },
});
