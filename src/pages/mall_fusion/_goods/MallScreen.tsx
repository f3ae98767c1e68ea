import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import { SystemInfo } from '#/adapter/systemInfo';
import { ShoppingBagBadge } from '#/components/bag/ShoppingBagBadge';
import { MallShoppingBagPopup } from '#/components/bag/ShoppingBagDetail';
import type { ShareData } from '#/components/ShareModal';
import { StatusBarHeader } from '#/components/StatusBarHeader';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { useIsPageInView, usePageHide } from '#/framework/shown';
import { switchTab } from '#/framework/stack';
import { createStyles, u } from '#/framework/units';
import { useStores } from '#/store/context';
import { MallFusionLoadingOverlay } from './MallFusionLoadingOverlay';

/** Picture for shared pages without one of their own. */
export const sharedPicture = `${AppConfig.hosts.cdn}/img/common/mall_fusion_share.jpg`;

/** Data for sharing a page in the messenger. On iOS, the pictures have to be resized. */
export function shareDataOf(title: string, path: string, picture = sharedPicture): ShareData {
  const sized = (size: string) =>
    SystemInfo.isIOS ? `${picture}?imageMogr2/thumbnail/${size}` : picture;
  return {
    title,
    content: title,
    thumbImage: sized('160x160'),
    hdThumbImage: sized('300x240'),
    path,
  };
}

/** The floating bag button and the bag that it opens. */
export const MallBag = observer(({ bottom = 36 }: { bottom?: number }) => {
  const { shoppingBagStore: bags } = useStores();
  const close = () => bags.openMallBag(false);
  const open = async () => {
    // Above a group order, drinks would be ordered at the group's shop. The store's tab leaves it.
    if (bags.ownPlace && bags.bagOf().totalCount) await switchTab(routes.mallFusion);
    bags.openMallBag();
  };
  const isEmpty = bags.mallBagTotalCount + bags.bagOf().totalCount === 0;
  useEffect(() => {
    if (isEmpty) bags.openMallBag(false);
  }, [bags, isEmpty]);
  usePageHide(close);
  // Pages below this one show the bag, too.
  const isOpen = useIsPageInView() && bags.isMallBagOpen && !isEmpty;
  return (
    <>
      <ShoppingBagBadge style={{ bottom: u(bottom) }} onClick={() => void open()} />
      {isOpen ? <MallShoppingBagPopup onClose={close} /> : null}
    </>
  );
});

interface Props {
  title?: string;
  /** The page is a tab and has no back button. */
  isTab?: boolean;
  rnShareData?: ShareData;
  loading: boolean;
  children: ReactNode;
}

/** Frame of the department store's pages, with the header and the bag. */
export const MallScreen = observer((props: Props) => {
  const { title, isTab = false, rnShareData, loading, children } = props;
  return (
    <View style={styles.page}>
      <StatusBarHeader title={title} hasBack={!isTab} hasShare rnShareData={rnShareData} />
      <View style={styles.content}>
        {children}
        <MallBag bottom={isTab ? 8 : 36} />
        <MallFusionLoadingOverlay loading={loading} />
      </View>
    </View>
  );
});

const styles = createStyles({
  page: { flex: 1, backgroundColor: colors.ground },
  content: { flex: 1 },
});
