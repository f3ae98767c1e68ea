import { Text, View } from 'react-native';
import { getSrc, previewImage } from '#/adapter/imageUtil';
import { LocationAdapter, positionPatience } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { openMenu } from '#/adapter/openLink';
import type { ShopAttachment } from '#/api/records/shop';
import { getStoreAttachment } from '#/api/shopDirectory';
import { Answered } from '#/components/Answered';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url as address } from '#/framework/address';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { locationOf } from '#/rules/shop/position';
import { menuTexts } from '#/texts/menu';
import { soon } from '#/utils/asyncUtil';

const pictureTypes = ['png', 'jpg', 'jpeg', 'PNG', 'JPG', 'JPEG'];
const isPicture = ({ file_type }: ShopAttachment) => pictureTypes.includes(file_type);
const isPdf = ({ file_type }: ShopAttachment) => file_type === 'pdf';

/** Inspection reports of a shop. */
export default class LicenseReportPage extends Page<RouteParams['/pages/index/license/report']> {
  static override settings = { disableScroll: true, backgroundColor: '#fff' };

  private readonly reports = this.answerTo(async (shopId?: number) => {
    const fix = await soon(LocationAdapter.getAllowedLocation(), null, positionPatience);
    const location = fix?.latitude ? locationOf(fix) : undefined;
    return getStoreAttachment({ type: 1, shopId, location });
  });

  override componentDidMount() {
    this.setTitle(() => this.texts('index').index_report_title);
    void this.reports.load(Number(this.params.shopId) || undefined);
  }

  private open(attachment: ShopAttachment, all: ShopAttachment[]) {
    const { url } = attachment;
    if (!url) return;
    if (isPdf(attachment)) return Navigator.to(address(routes.serviceProtocol, { path: url }));
    const urls = all.filter(isPicture).flatMap((picture) => picture.url || []);
    void previewImage({ urls, currentUrl: url });
  }

  private renderReports = (all: ShopAttachment[]) => (
    <View style={styles.grid}>
      {all.length === 0 && <Text style={styles.none}>{menuTexts.reportNone}</Text>}
      {all.map((attachment, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a tile is its place.
        <View key={index} style={styles.tile}>
          {(isPicture(attachment) || isPdf(attachment)) && (
            <Tappable
              aria-label={`${this.texts('index').index_report_title} ${index + 1}`}
              onPress={() => this.open(attachment, all)}
            >
              <PlainImage
                uri={getSrc(isPdf(attachment) ? '/img/index/ice_report1.png' : attachment.url, 280)}
                style={styles.picture}
              />
            </Tappable>
          )}
        </View>
      ))}
    </View>
  );

  render() {
    const { data, obstacle } = this.reports;
    return (
      <PageScroll>
        <Answered isPart answer={this.reports}>
          {this.renderReports}
        </Answered>
        {(data || obstacle) && (
          <Button text={this.texts('code').take_go_order} style={styles.order} onPress={openMenu} />
        )}
      </PageScroll>
    );
  }
}

const styles = createStyles({
  grid: {
    paddingTop: 20,
    paddingHorizontal: 20,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
  },
  none: { ...type.text, flex: 1, marginTop: 40, textAlign: 'center' },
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
  order: { width: 180, marginTop: 72, marginBottom: 40, alignSelf: 'center' },
});
