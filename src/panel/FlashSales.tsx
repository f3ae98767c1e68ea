import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { Button, Section } from './controls';
import { control } from './serverList';

const sales: [text: string, sale: object][] = [
  ['Gift cards, now', { kind: 'cards', rivals: 20 }],
  ['Gift cards, in a minute, with 200 people', { kind: 'cards', startsIn: 60, rivals: 200 }],
  ['Goods, now', { kind: 'goods', rivals: 20 }],
];

/** Buttons that start a flash sale and open it in the app. */
export function FlashSales({ onOpen }: { onOpen: (link: string) => void }) {
  const start = async (sale: object) => {
    const { activityNo } = await control<{ activityNo: string }>('flash-sales', sale);
    if (activityNo) onOpen(`${location.origin}${url(routes.seckillHome, { activityNo })}`);
  };
  return (
    <Section title="Flash sales">
      {sales.map(([text, sale]) => (
        <Button key={text} text={text} onPress={() => void start(sale)} />
      ))}
    </Section>
  );
}
