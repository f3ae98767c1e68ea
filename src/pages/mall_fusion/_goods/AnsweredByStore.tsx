import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { Navigator } from '#/adapter/navigate';
import { asksForLogin, isBusy } from '#/api/client';
import { Answered } from '#/components/Answered';
import { routes } from '#/config/routes';
import { Button } from '#/kit/Button';
import { EmptyList } from '#/kit/EmptyList';
import { goodsTexts } from '#/texts/goods';

export const openStore = () => Navigator.tab(routes.mallFusion);

/**
 * `Answered` for goods that may no longer exist. Then it links to the store instead of offering a
 * reload.
 */
export const AnsweredByStore = observer(<T,>(props: ComponentProps<typeof Answered<T>>) => {
  const { obstacle, reason } = props.answer;
  const code = obstacle?.code;
  if (!code || asksForLogin(code) || isBusy(code)) return <Answered {...props} />;
  return (
    <EmptyList picture="/img/mall_fusion/product_default_n.png" text={reason}>
      <Button size="medium" text={goodsTexts.otherGoods} onPress={openStore} />
    </EmptyList>
  );
});
