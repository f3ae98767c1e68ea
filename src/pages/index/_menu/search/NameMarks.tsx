import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { PlainImage } from '#/platform/PlainImage';
import type { SearchPick } from './searchHistory';

/** Optional marks behind a product's name in the search. */
export const NameMarks = ({ product: { nameImage, showTrademark } }: { product: SearchPick }) => (
  <>
    {nameImage ? <PlainImage uri={nameImage} style={styles.nameImage} /> : null}
    {showTrademark && <Icon src="/img/common/brand-icon.png" style={styles.brand} />}
  </>
);

const styles = createStyles({
  nameImage: { width: 28, height: 14 },
  brand: { width: 14, height: 14 },
});
