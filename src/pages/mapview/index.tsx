import { action, observable, observableRef, runInAction } from 'mobx';
import { Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { UiFeedback } from '#/adapter/uiFeedback';
import { defaultPlace, ShopMap, type ShopMarker } from '#/components/map/ShopMap';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { getRnShadowStyle } from '#/kit/ShadowStyle';
import { type } from '#/kit/type';
import type { Position } from '#/platform/mapProps';
import { Tappable } from '#/platform/Tappable';
import { Page } from '../Page';
import { MapAppChooser } from './_mapview/MapAppChooser';
import { findMapApps, navigate } from './_mapview/navigation';

/** Shows a place on a map, and opens navigation apps to go there. */
export default class MapViewPage extends Page<RouteParams['/pages/mapview/index']> {
  static override settings = { disableScroll: true };

  @observableRef accessor place = defaultPlace;
  @observableRef accessor markers: ShopMarker[] = [];
  @observableRef accessor apps: Awaited<ReturnType<typeof findMapApps>> = [false, false, false];
  /** Opens the sheet of navigation apps when increased; 0 closes it. */
  @observable accessor navigationModalShow = 0;

  override componentDidMount() {
    this.setTitle(() => this.texts('common').common_select_position);
  }

  /** Also called with new parameters, when a link opens another place. */
  @action override componentDidShow() {
    const { latitude, longitude, name = '' } = this.params;
    const place = { latitude: Number(latitude), longitude: Number(longitude) };
    const isPlace = !!place.latitude && !!place.longitude;
    this.place = isPlace ? place : defaultPlace;
    this.markers = isPlace ? [this.markerOf(place, name)] : [];
  }

  private markerOf(place: Position, content: string): ShopMarker {
    const iconPath = getSrc('/img/choose_store/icon-marker-default.png', -1);
    return { ...place, id: 0, alpha: 1, iconPath, callout: { content, display: 'BYCLICK' } };
  }

  private async findWay() {
    const apps = await findMapApps();
    if (!this.isInView) return;
    if (!apps.includes(true)) {
      void UiFeedback.showToast({ title: this.texts('common').common_not_found_map ?? '' });
      return;
    }
    runInAction(() => {
      this.apps = apps;
      this.navigationModalShow += 1;
    });
  }

  @action private leave(index: number) {
    this.navigationModalShow = 0;
    navigate(index, this.place, this.texts('common'));
  }

  render() {
    const { name = '', address = '' } = this.params;
    const { place, markers, navigationModalShow } = this;
    const [isBaidu, isGaode, isGoogle] = this.apps;
    return (
      <View style={styles.page}>
        <ShopMap
          {...place}
          markers={markers}
          useGoogle={AppConfig.isSingapore(this.shoppingBagStore.shop?.country_code)}
        />
        <View style={styles.footer}>
          <View style={styles.about}>
            <Text numberOfLines={2} style={styles.name}>
              {name}
            </Text>
            <Text numberOfLines={2} style={styles.address}>
              {address}
            </Text>
          </View>
          <Tappable style={styles.go} onPress={() => void this.findWay()}>
            <Icon src="/img/index/menu_icon_addresslocation.png" style={styles.goIcon} />
            <Text numberOfLines={1} style={styles.goText}>
              {this.texts('common').common_go_there}
            </Text>
          </Tappable>
        </View>
        <MapAppChooser
          show={navigationModalShow}
          isBaidu={isBaidu}
          isGaode={isGaode}
          isGoogle={isGoogle}
          onItemSelected={(index) => this.leave(index)}
        />
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#fff' },
  footer: {
    minHeight: 100,
    paddingVertical: 12,
    paddingHorizontal: 20,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
  },
  about: { flex: 1, gap: 5 },
  name: type.heading,
  address: type.note,
  go: {
    width: 60,
    height: 60,
    borderRadius: 30,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    backgroundColor: '#fff',
    ...getRnShadowStyle(2),
  },
  goIcon: { width: 20, height: 22 },
  goText: { ...type.mark, maxWidth: 54, color: colors.link },
});
