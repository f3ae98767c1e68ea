import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { ActivityIndicator } from 'react-native';
import type { ApiResponse } from '#/api/client';
import { EmptyView } from '#/components/coupon/listEnds';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { FailedPage } from '#/kit/FailedPage';
import { useLang } from '#/store/context';

interface Props<T> {
  /** None as long as the server says nothing. */
  answer?: ApiResponse<T[]>;
  onRetry: () => void;
  children: (coupons: T[]) => ReactNode;
}

/** A tab's coupons, or what stands in their place. */
export const Answered = observer(<T,>({ answer, onRetry, children }: Props<T>) => {
  const { coupon_no_usable_coupons } = useLang('coupon');
  if (!answer) return <ActivityIndicator style={styles.waiting} color={colors.gold} />;
  const { code, data } = answer;
  if (code !== 0 || !Array.isArray(data)) return <FailedPage retry={onRetry} />;
  return data.length ? children(data) : <EmptyView content={coupon_no_usable_coupons} />;
});

const styles = createStyles({ waiting: { padding: 40 } });
