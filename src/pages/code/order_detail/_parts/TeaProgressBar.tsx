import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import type { OrderWait } from '#/api/records/order';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { ProgressBar } from '#/kit/ProgressBar';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface Props {
  orderWaitTime?: OrderWait;
  onRefreshOrderTime: () => void;
}

/** Percentage of the cups ahead of the customer's that are made; 10 while none is. */
function share({ totalCups = 0, historyTotalCups = 0 }: Partial<OrderWait> = {}) {
  if (totalCups >= historyTotalCups) return 10;
  return (1 - totalCups / historyTotalCups) * 100;
}

export const TeaProgressBar = observer(({ orderWaitTime, onRefreshOrderTime }: Props) => {
  const texts = useLang('code');
  return (
    <View style={styles.row}>
      <ProgressBar
        name={texts.take_btn_make_progress}
        progress={share(orderWaitTime)}
        width={442}
        height={24}
        color="#A4D784"
      />
      <Tappable
        aria-label={texts.take_refresh}
        hitSlop={12}
        style={styles.refresh}
        onPress={onRefreshOrderTime}
      >
        <Icon src="/img/order/order_btn_sx_normal.png" style={styles.icon} />
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  row: { marginBottom: 10, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  refresh: {
    width: 20,
    height: 20,
    marginLeft: 7,
    alignItems: 'center',
    justifyContent: 'center',
  },
  icon: { width: 15, height: 15 },
});
