import { observer } from 'mobx-react-lite';
import { Navigator } from '#/adapter/navigate';
import { type ApiResponse, asksForLogin, isBusy } from '#/api/client';
import { routes } from '#/config/routes';
import { Button } from '#/kit/Button';
import { EmptyList } from '#/kit/EmptyList';
import { reasonOf } from '#/kit/reason';
import { useLang } from '#/store/context';

/** The store said that it doesn't have what was asked for: no reload brings it. */
export const isUnknown = (answer?: ApiResponse) =>
  !!answer?.code && !asksForLogin(answer.code) && !isBusy(answer.code);

/** In its place, a way to all others. */
export const UnknownGoods = observer(({ answer }: { answer?: ApiResponse }) => (
  <EmptyList picture="/img/mall_fusion/product_default_n.png" text={reasonOf(answer)}>
    <Button
      size="medium"
      text={useLang('mall_fusion').mall_fusion_other_goods}
      onPress={() => Navigator.tab(routes.mallFusion)}
    />
  </EmptyList>
));
