import { act, screen } from '@testing-library/react-native';
import type { ShopRecord } from '#/api/records/shop';
import { LangStore } from '#/lang/langStore';
import { ShopState } from '#/rules/shop/shopState';
import { show } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { PartyShopCard } from './PartyCards';

test('the distance to a closed shop follows the language', async () => {
  const { shops } = standIn().world;
  shops.setState(1, ShopState.OutOfService);
  shops.change(1, { distance: 850 });
  const shop = shops.find(1, { say: (wording) => wording['en-US'] }) as ShopRecord;
  await show(<PartyShopCard shop={shop} isSelected onSelect={() => {}} />);
  expect(screen.getByText('850m')).toBeOnTheScreen();
  await act(async () => void (await LangStore.setLang('zh-CN')));
  expect(screen.getByText('距您850m')).toBeOnTheScreen();
});
