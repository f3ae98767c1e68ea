import { getSrc } from '#/adapter/imageUtil';
import { createStyles } from '#/framework/units';
import { PlainImage } from '#/platform/PlainImage';
import { CardOverPage } from './CardOverPage';

interface Props {
  imgUrl?: string;
  onCloseClick: () => void;
}

/** The picture behind the seasonal banner. */
export const OrderChristmasModal = ({ imgUrl, onCloseClick }: Props) => (
  <CardOverPage onClose={onCloseClick}>
    <PlainImage uri={getSrc(imgUrl, 640)} style={styles.picture} />
  </CardOverPage>
);

const styles = createStyles({ picture: { width: 320, height: 400 } });
