import { observer } from 'mobx-react-lite';
import { Block } from '#/kit/Block';
import { useLang } from '#/store/context';
import { isUnlocked, type MemberBenefitGroup, type MemberBenefitItem } from './benefits';
import { IconGrid } from './IconGrid';

interface Props {
  group: MemberBenefitGroup;
  /** Replaces the group's own title. */
  title?: string;
  /** Level of the paid membership. */
  starLevel: number;
  tip?: string;
  onClickItem?: (item: MemberBenefitItem) => void;
}

/** Grid of benefits. Those above the member's level are grey. */
export const BenefitItemGrid = observer(({ group, title, tip, starLevel, onClickItem }: Props) => {
  const texts = useLang('member');
  const items = group.data.map((item) => {
    const isLocked = !isUnlocked(group, item, starLevel);
    return { icon: `${item.icon}${isLocked ? '_dis' : ''}.png`, name: texts[item.title], isLocked };
  });
  const open = (index: number) => {
    const item = group.data[index];
    if (item) onClickItem?.(item);
  };
  return (
    <Block title={title ?? texts[group.title]} note={tip}>
      <IconGrid items={items} onOpen={onClickItem && open} />
    </Block>
  );
});
