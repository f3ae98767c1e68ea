import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { LocationAdapter } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { getLoadingAsset } from '#/api/shop';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { routes } from '#/config/routes';
import { useBarPlace } from '#/framework/NavigationBar';
import { createStyles } from '#/framework/units';
import { AskAgain, WhenLong } from '#/kit/AskAgain';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { useLang, useStores } from '#/store/context';
import { commonTexts } from '#/texts/common';
import { menuTexts } from '#/texts/menu';
import { changePartyShop } from './party/changePartyShop';

interface LoadingProps {
  loading: boolean;
  /** Waiting for the phone's position. The customer can choose a shop instead. */
  isLocating?: boolean;
  /** Offered when the response takes long. */
  retry?: () => void;
}

/** Covers a page until it has content. */
export const MenuLoadingView = observer((props: LoadingProps) => {
  const { loading, isLocating = false, retry } = props;
  const texts = useLang('index');
  const [uri, setUri] = useState(
    () => AppConfig.menuPageLoadingURL + Math.floor(Date.now() / 1000),
  );
  useEffect(() => {
    let isGone = false;
    void getLoadingAsset().then(({ code, data }) => {
      if (!isGone && code === 0 && data) setUri(data);
    });
    return () => {
      isGone = true;
    };
  }, []);
  /** The picture that has loaded. The server may have named another one since. */
  const [drawn, setDrawn] = useState('');
  if (!loading) return null;
  return (
    <View aria-busy style={[styles.page, styles.loading]}>
      <PlainImage
        style={styles.animation}
        uri={uri}
        resizeMode="contain"
        onLoad={() => setDrawn(uri)}
      />
      {/* The picture itself loads slowly on a slow connection. */}
      {drawn === uri ? null : (
        <View style={styles.inMiddle}>
          <WhenLong patience={400}>
            <ActivityIndicator aria-label={texts.common_loading} color={colors.gold} />
          </WhenLong>
        </View>
      )}
      <View style={styles.longWait}>
        {isLocating ? (
          <WhenLong patience={1500}>
            <Text style={styles.text}>{menuTexts.findingShop}</Text>
            <WayOn quiet text={menuTexts.locationAccessChoose} onPress={chooseShop} />
          </WhenLong>
        ) : null}
        {retry && !isLocating ? <AskAgain retry={retry} /> : null}
      </View>
    </View>
  );
});

interface WayOnProps {
  text?: string;
  quiet?: boolean;
  onPress: () => void;
}

const WayOn = ({ text, quiet = false, onPress }: WayOnProps) => (
  <Button
    aria-label={text}
    kind={quiet ? 'quiet' : 'main'}
    size="medium"
    text={text}
    style={styles.button}
    onPress={onPress}
  />
);

const chooseShop = () => Navigator.to(routes.chooseShop);

interface ShopViewProps {
  isParty: boolean;
}

/** Leads to another shop, for a group order only its master. */
const OtherShop = observer(({ isParty }: ShopViewProps) => {
  const stores = useStores();
  return (
    <WayOn
      text={useLang('index').index_select_other_shop}
      onPress={() => (isParty ? changePartyShop(stores) : chooseShop())}
    />
  );
});

/** Replaces the products of a shop that has none. */
export const NoMenuView = ({ isParty }: ShopViewProps) => (
  <View style={styles.inPlace}>
    <Text style={styles.text}>{menuTexts.noMenu}</Text>
    <OtherShop isParty={isParty} />
  </View>
);

/** Tells that the chain has no shop in the customer's city. */
export const CityNoStoreView = observer(() => {
  const texts = useLang('index');
  return (
    <View style={[styles.page, styles.over]}>
      <Icon src="/img/gif/coming_soon.gif" style={styles.animation} />
      <Icon src="/img/index/coming_soon.png" style={styles.message} />
      <Text style={styles.text}>{texts.index_city_no_shop}</Text>
      <WayOn text={texts.index_select_other_city} onPress={chooseShop} />
    </View>
  );
});

const isAddress = (address?: string) => !!address?.startsWith('http');

/** Tells that the shop hasn't opened yet. Leaves the page's header visible. */
export const ComingSoonStoreView = observer(({ isParty }: ShopViewProps) => {
  const texts = useLang('index');
  const { height } = useBarPlace();
  const { name, closed_pic, closed_msg_pic } = useStores().shoppingBagStore.shop;
  return (
    <View style={[styles.page, styles.belowHeader, { top: height }]}>
      <PlainImage
        style={styles.animation}
        uri={isAddress(closed_pic) ? closed_pic : getSrc('/img/gif/coming_soon.gif', -1)}
        resizeMode="contain"
      />
      <Text role="heading" style={styles.title}>
        {name}
      </Text>
      {isAddress(closed_msg_pic) ? (
        <PlainImage style={styles.wide} uri={closed_msg_pic} resizeMode="contain" />
      ) : (
        <>
          <Icon src="/img/index/coming_soon.png" style={styles.message} />
          <Text style={styles.text}>{texts.index_coming_soon}</Text>
        </>
      )}
      <OtherShop isParty={isParty} />
    </View>
  );
});

interface LocationProps {
  /** Runs when the customer opens the phone's settings. */
  handleCloseRnPremissToSetting?: () => void;
  /** Opens the list of shops. */
  handleRedierctChooseStore: () => void;
}

/** Shown if neither a position nor a shop is known, so that no menu can be chosen. */
export const LocationAccessTip = observer((props: LocationProps) => {
  const openSettings = () => {
    void LocationAdapter.openLocationSetting();
    props.handleCloseRnPremissToSetting?.();
  };
  return (
    <View style={[styles.page, styles.over]}>
      <Icon src="/img/index/location_optimize.gif" style={styles.animation} />
      <Text role="heading" style={styles.title}>
        {menuTexts.locationAccessTitle}
      </Text>
      <Text style={styles.text}>{menuTexts.locationAccessText}</Text>
      <WayOn text={commonTexts.openSettings} onPress={openSettings} />
      <WayOn
        quiet
        text={menuTexts.locationAccessChoose}
        onPress={props.handleRedierctChooseStore}
      />
    </View>
  );
});

const styles = createStyles({
  page: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 14,
    padding: 32,
    backgroundColor: '#fff',
  },
  // Phones take the percentage of `longWait` of the room that the padding leaves.
  loading: { zIndex: layers.loading, paddingVertical: 0 },
  inMiddle: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  // Positioned apart, so that the picture doesn't move.
  longWait: {
    position: 'absolute',
    top: '50%',
    marginTop: 106,
    left: 32,
    right: 32,
    alignItems: 'center',
    gap: 14,
  },
  inPlace: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 14, padding: 32 },
  over: { zIndex: layers.obstacle },
  belowHeader: { zIndex: layers.tip },
  animation: { width: 180, height: 180, resizeMode: 'contain' },
  message: { width: 220, height: 60, resizeMode: 'contain' },
  wide: { alignSelf: 'stretch', height: 160 },
  title: { ...type.heading, textAlign: 'center' },
  text: { ...type.text, textAlign: 'center' },
  button: { minWidth: 200, marginTop: 8 },
});
