import { observer } from 'mobx-react-lite';
import type { OrderRecord } from '#/api/records/order';
import { colors } from '#/config/colors';
import { priceLines } from '#/rules/orders/priceLines';
import { useLang } from '#/store/context';
import { CardSums } from './DetailCard';
import { LabelValueRow } from './LabelValueRow';

/** What the total of an order's drinks consists of. */
export const PriceLines = observer(({ order }: { order: OrderRecord }) => (
  <CardSums>
    {priceLines(order, useLang('code'), 'sent').map(({ name, price }, index) => (
      <LabelValueRow
        // biome-ignore lint/suspicious/noArrayIndexKey: two coupons may have one name.
        key={`${name} ${index}`}
        leftText={name}
        rightText={price}
        rightColor={price.startsWith('-') ? colors.link : undefined}
      />
    ))}
  </CardSums>
));
