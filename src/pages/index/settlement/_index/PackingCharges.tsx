import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { useLang } from '#/store/context';
import { ModeItem } from './ModeItem';

/** Whether the customer wants a cooler bag, for pickup and for delivery. */
type PackingChoice = Record<'store' | 'take_out', boolean>;

interface Props {
  selectMode?: keyof PackingChoice;
  selectPack: PackingChoice;
  /** Formatted, with its currency. */
  packPrice: string;
  onClick: (selectPack: PackingChoice) => void;
}

export const PackingCharges = observer((props: Props) => {
  const { selectMode = 'store', selectPack, packPrice, onClick } = props;
  const texts = useLang('settlement');
  const isChosen = selectPack[selectMode];
  return (
    <ModeItem
      title={texts.sett_box_fee}
      tagText={texts.sett_box_fee_tag}
      desc={<Text style={{ color: colors.link }}>{texts.sett_box_fee_tip1}</Text>}
      value={packPrice}
      isTicked={isChosen}
      onClick={() => onClick({ ...selectPack, [selectMode]: !isChosen })}
    />
  );
});
