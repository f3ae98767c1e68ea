import { getSrc, previewImage } from '#/adapter/imageUtil';
import type { ShopLicense } from '#/api/records/shop';
import type { RouteParams } from '#/config/routes';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { like, listOf, parse } from '#/utils/shape';

const soundLicenses = listOf(like<Pick<ShopLicense, 'url'>>({ url: '' }));

export default class LicensePage extends Page<RouteParams['/pages/index/license/index']> {
  static override settings = { disableScroll: true };

  private readonly urls = (parse(this.params.licenses ?? '', soundLicenses) ?? [])
    .map(({ url }) => url)
    .filter((url) => this.mayShow(url));

  override componentDidMount() {
    this.setTitle(() => this.texts('index').index_shop_license);
  }

  render() {
    const { urls } = this;
    const title = this.texts('index').index_shop_license;
    return (
      <PageScroll style={styles.page} contentContainerStyle={styles.grid}>
        {urls.map((url, index) => (
          <Tappable
            // biome-ignore lint/suspicious/noArrayIndexKey: a picture is its place.
            key={index}
            aria-label={`${title} ${index + 1}`}
            onPress={() => void previewImage({ urls, currentUrl: url })}
          >
            <PlainImage uri={getSrc(url, 310)} style={styles.picture} />
          </Tappable>
        ))}
      </PageScroll>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#fff' },
  grid: {
    padding: 20,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: 20,
  },
  picture: { width: 155, height: 155 },
});
