import { observable, observableRef, runInAction } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { getSrc, previewImage } from '#/adapter/imageUtil';
import { LocationAdapter } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import type { ShopAttachment } from '#/api/records/shop';
import { getStoreAttachment } from '#/api/shop';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url as address } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { AskAgain } from '#/kit/AskAgain';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { locationOf } from '#/rules/shop/position';
import { like, listIn } from '#/utils/shape';

const soundAttachment = like<Partial<ShopAttachment>>({});

const pictureTypes = ['png', 'jpg', 'jpeg', 'PNG', 'JPG', 'JPEG'];
const isPicture = ({ file_type = '' }: Partial<ShopAttachment>) => pictureTypes.includes(file_type);
const isPdf = ({ file_type }: Partial<ShopAttachment>) => file_type === 'pdf';

/** What inspectors found in a shop. */
export default class LicenseReportPage extends Page<RouteParams['/pages/index/license/report']> {
  static override settings = { disableScroll: true };

  @observableRef accessor attachments: Partial<ShopAttachment>[] = [];
  @observable accessor isLoaded = false;
  @observable accessor hasFailed = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('index').index_report_title);
    void this.load();
  }

  private load = async () => {
    const isAwaited = this.awaits('attachments');
    const { shopId } = this.params;
    const fix = await LocationAdapter.getLocation();
    const { code, data } = await getStoreAttachment({
      type: 1,
      shopId: Number(shopId) || undefined,
      location: fix?.latitude ? locationOf(fix) : undefined,
    });
    if (!isAwaited()) return;
    const attachments = code === 0 ? listIn(data, soundAttachment) : undefined;
    runInAction(() => {
      this.attachments = attachments ?? this.attachments;
      this.hasFailed = !attachments;
      this.isLoaded = true;
    });
  };

  private open(attachment: Partial<ShopAttachment>) {
    const { url } = attachment;
    if (!url) return;
    if (isPdf(attachment)) return Navigator.to(address(routes.serviceProtocol, { path: url }));
    const urls = this.attachments.filter(isPicture).flatMap((picture) => picture.url ?? []);
    void previewImage({ urls, currentUrl: url });
  }

  render() {
    const { attachments, hasFailed, isLoaded } = this;
    return (
      <ScrollView style={styles.page}>
        <View style={styles.grid}>
          {attachments.map((attachment, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a tile is its place.
            <View key={index} style={styles.tile}>
              {(isPicture(attachment) || isPdf(attachment)) && (
                <Tappable
                  aria-label={`${this.texts('index').index_report_title} ${index + 1}`}
                  onPress={() => this.open(attachment)}
                >
                  <PlainImage
                    uri={getSrc(
                      isPdf(attachment) ? '/img/index/ice_report1.png' : attachment.url,
                      280,
                    )}
                    style={styles.picture}
                  />
                </Tappable>
              )}
            </View>
          ))}
        </View>
        {(hasFailed || !isLoaded) && (
          <View style={styles.waiting}>
            <AskAgain hasFailed={hasFailed} retry={() => void this.load()} />
          </View>
        )}
        {isLoaded && (
          <Tappable style={styles.order} onPress={() => Navigator.tab(routes.menu)}>
            <Text style={styles.orderText}>{this.texts('code').take_go_order}</Text>
          </Tappable>
        )}
      </ScrollView>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#fff' },
  grid: {
    paddingTop: 20,
    paddingHorizontal: 20,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
  },
  tile: {
    width: 160,
    height: 144,
    marginBottom: 16,
    borderWidth: 1,
    borderColor: colors.line,
    borderRadius: 6,
    alignItems: 'center',
    justifyContent: 'center',
  },
  picture: { width: 140, height: 124, resizeMode: 'contain' },
  waiting: { marginTop: 40, marginHorizontal: 32, alignItems: 'center', gap: 14 },
  order: {
    width: 180,
    height: 44,
    marginTop: 72,
    marginBottom: 40,
    borderRadius: 22,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.gold,
  },
  orderText: { fontSize: 15, fontWeight: '600', color: '#fff' },
});
