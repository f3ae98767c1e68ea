import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { ShopAttachment, ShopLicense, ShopNotice, ShopNotices } from '#/api/records/shop';
import { shopAddress } from '#/components/shop/shopAddress';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { useIsPageInView } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { amountSentence } from '#/lang/phrases';
import { PlainImage } from '#/platform/PlainImage';
import { useStepBack } from '#/platform/stepBack';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import type { CurrentShop } from '#/store/currentShop';
import { shopLineHeight, shownNotices } from './menuTop';

interface Props {
  isParty?: boolean;
  licenses?: ShopLicense[];
  notices?: ShopNotice[];
  attachments?: ShopAttachment[];
  orderActivityContents?: ShopNotices['activity_texts'];
}

const { template } = LangStore;

/** The shop's details, shown over the menu. They unfold below the `ShopLine` at its top. */
export const StoreNotices = observer((props: Props) => {
  const { licenses = [], notices = [], attachments = [], orderActivityContents = [] } = props;
  const { shoppingBagStore: store } = useStores();
  const texts = useLang('index');
  const isOpen = store.isShowShopDetailInfo;
  const close = () => store.setIsShowShopDetailInfo();
  useStepBack(useIsPageInView() && isOpen ? close : undefined);
  if (!isOpen) return null;

  const { shop } = store;
  const activity = store.bagOf(props.isParty).activities.activeCupFreeActivity;
  const shown = shownNotices(notices, activity);
  const offer = activity && orderActivityContents.find((text) => text.activity_id === activity.id);

  const open = (address: string) => () => {
    Navigator.to(address);
    close();
  };
  const { pickup, delivery } = hoursOf(shop);

  return (
    <View style={[styles.layer, { top: shopLineHeight() }]}>
      <ScrollView style={styles.panel} bounces={false}>
        <Pressable accessible={false} tabIndex={-1} style={styles.content} onPress={close}>
          {shown.map(({ id, image, content }) => (
            <View key={id} style={styles.notice}>
              {image?.url ? <PlainImage uri={image.url} style={styles.picture} /> : null}
              <Text style={styles.noticeText}>{content}</Text>
            </View>
          ))}

          <View>
            {licenses.length > 0 && (
              <Row
                text={texts.index_check_license}
                onPress={open(url(routes.license, { licenses: JSON.stringify(licenses) }))}
              />
            )}
            {attachments.length > 0 && (
              <Row
                text={texts.index_check_ice_report}
                onPress={open(url(routes.shopReport, { shopId: shop.id }))}
              />
            )}
            {shop.health_report_switch && (
              <Row text={texts.index_check_health} onPress={open(routes.staffCard)} />
            )}
          </View>

          <Section title={texts.index_delivery}>
            {shop.support_takeaway ? (
              <>
                <Line>
                  {amountSentence(
                    texts.index_meet_delivery,
                    { price: shop.min_charge },
                    shop.currency,
                  )}
                </Line>
                <Line>
                  {amountSentence(
                    texts.index_delivery_fee,
                    { delivery_fee: shop.delivery_fee },
                    shop.currency,
                    { increase_delivery_at: shop.increase_delivery_at ?? '' },
                  )}
                </Line>
                <Line>
                  {template(texts.index_delivery_company, {
                    deliveryCompany: courierOf(shop, texts) ?? '',
                    delivery_distance: shop.delivery_distance,
                  })}
                </Line>
              </>
            ) : (
              <Line>{texts.index_no_delivery}</Line>
            )}
          </Section>

          <Section title={texts.index_shop_info}>
            <Line>{template(texts.index_shop_address, { shop_address: shopAddress(shop) })}</Line>
            <Line>
              {template(texts.index_shop_telephone, { contact_phone: shop.contact_phone ?? '' })}
            </Line>
            <Line>{template(texts.index_shop_open_time, { open_time: pickup })}</Line>
            {shop.support_takeaway && (
              <Line>{template(texts.index_shop_takeaway_open_time, { open_time: delivery })}</Line>
            )}
          </Section>

          {offer && (
            <Section title={texts.index_shop_activity}>
              {offer.contents.map((text) => (
                <Line key={text}>{text}</Line>
              ))}
            </Section>
          )}
        </Pressable>
      </ScrollView>
      <Pressable aria-hidden tabIndex={-1} style={styles.rest} onPress={close} />
    </View>
  );
});

const Section = ({ title, children }: { title?: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text role="heading" style={styles.title}>
      {title}
    </Text>
    {children}
  </View>
);

const Line = ({ children }: { children?: string }) => <Text style={styles.line}>{children}</Text>;

const Row = ({ text, onPress }: { text?: string; onPress: () => void }) => (
  <Tappable role="link" style={styles.row} onPress={onPress}>
    <Text style={styles.rowText}>{text}</Text>
    <Icon src="/img/common/icon-right-arrow.png" style={styles.arrow} />
  </Tappable>
);

function courierOf(shop: CurrentShop, texts: ReturnType<typeof useLang<'index'>>) {
  if (shop.support_sf_takeaway) {
    return shop.support_mt_takeaway ? texts.take_shunfen_meituan : texts.take_shunfen;
  }
  if (shop.support_jd_takeaway) return texts.take_jingdong;
  if (shop.support_td_takeaway) return texts.take_tongda;
  return shop.support_dd_takeaway ? texts.take_dada : '';
}

/** Today's opening hours, as "09:30~22:30". */
function hoursOf({ open_at = '', close_at = '', business_time_list }: CurrentShop) {
  const hours = (wanted: number) => {
    const today = business_time_list?.findLast((times) => times?.type === wanted);
    return today ? `${today.openAt}~${today.closeAt}` : `${open_at}~${close_at}`;
  };
  return { pickup: hours(1), delivery: hours(2) };
}

const styles = createStyles({
  layer: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    zIndex: layers.notice,
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
  panel: { flexGrow: 0, flexShrink: 1 },
  // At least as high as the bag bar, which would otherwise cover the last lines.
  rest: { flex: 1, minHeight: 90 },
  content: {
    paddingTop: 8,
    paddingBottom: 20,
    paddingHorizontal: 16,
    gap: 16,
    borderBottomLeftRadius: 16,
    borderBottomRightRadius: 16,
    backgroundColor: '#fff',
    cursor: 'auto',
  },
  notice: { flexDirection: 'row', gap: 6 },
  picture: { width: 16, height: 16, marginTop: 2.5 },
  noticeText: { ...type.text, flex: 1, color: colors.ink },
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.line,
  },
  rowText: type.label,
  arrow: { width: 14, height: 14 },
  section: { gap: 5 },
  title: { ...type.label, fontWeight: '600' },
  line: { ...type.note, color: colors.text },
});
