import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { useLang, useStores } from '#/store/context';
import { PictureDialog } from '../PictureDialog';
import type { FreeCupTip } from './checkoutGate';

interface Props {
  tip: FreeCupTip;
  onClose: () => void;
}

/** Shown before the checkout if a few more cups would earn free ones. */
export const MaiZengTipModal = observer(({ tip, onClose: hide }: Props) => {
  const { shoppingBagStore: bags } = useStores();
  const texts = useLang('index');
  const { shortCups, cup, free, isCanGoSettlementPage, isAppointStatus } = tip;
  const giveUp = () => {
    if (isCanGoSettlementPage) {
      // The checkout prefers directly purchased goods to the bag.
      bags.setMallFusionImmediatelyBuyBagList([]);
      Navigator.to(url(routes.settlement, { isAppoint: isAppointStatus ? 1 : 0 }));
    }
    hide();
  };
  return (
    <PictureDialog
      picture="/img/index/content_img_sale.png"
      title={LangStore.template(texts.index_maizeng_modal_title, { shortCups })}
      other={{ text: texts.index_maizeng_modal_giveup_discount, onPress: giveUp }}
      proposed={{ text: texts.index_maizeng_modal_add, onPress: hide }}
      onClose={hide}
    >
      <Text style={styles.content}>
        {LangStore.template(texts.index_maizeng_modal_content, { cup, free, cup1: cup + free })}
      </Text>
    </PictureDialog>
  );
});

const styles = createStyles({
  content: { ...type.text, marginTop: 8, marginHorizontal: 20, textAlign: 'center' },
});
