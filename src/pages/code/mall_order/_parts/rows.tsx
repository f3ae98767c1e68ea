import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { contactText } from '#/lang/receiver';
import { orderTime } from '#/pages/code/_order/orderTime';
import { Tappable } from '#/platform/Tappable';

interface Props {
  typeIcon?: string;
  showArrow?: boolean;
  renderContain: ReactNode;
}

const IconInfoRow = ({ typeIcon, showArrow = true, renderContain }: Props) => (
  <View style={styles.row}>
    {!!typeIcon && <Icon src={typeIcon} style={styles.icon} />}
    <View style={styles.content}>{renderContain}</View>
    {showArrow && <Icon src="/img/common/more-arrow-right.png" style={styles.arrow} />}
  </View>
);

interface LogisticsProps {
  context?: string;
  time?: string;
  onClick: () => void;
}

export const MallLogisticsRow = ({ context, time, onClick }: LogisticsProps) => (
  <Tappable role="link" onPress={onClick}>
    <IconInfoRow
      typeIcon="/img/order/logistics-icon.png"
      renderContain={
        <>
          <Text style={styles.main}>{context}</Text>
          <Text style={styles.quiet}>{orderTime(time)}</Text>
        </>
      }
    />
  </Tappable>
);

interface AddressProps {
  name?: string;
  phone?: string;
  address?: string;
}

export const MallAddressRow = ({ name, phone, address }: AddressProps) => (
  <IconInfoRow
    typeIcon="/img/order/line-localtion-icon.png"
    showArrow={false}
    renderContain={
      <>
        <View style={styles.receiver}>
          <Text style={styles.main}>{contactText(name)}</Text>
          <Text style={styles.main}>{phone}</Text>
        </View>
        <Text style={styles.quiet}>{address}</Text>
      </>
    }
  />
);

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: 12 },
  icon: { width: 22, height: 22, marginRight: 12 },
  content: { flex: 1, gap: 3 },
  arrow: { width: 14, height: 14, marginLeft: 8 },
  main: type.label,
  quiet: type.note,
  receiver: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
});
