import { observer } from 'mobx-react-lite';
import { getSrc } from '#/adapter/imageUtil';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { PlainImage } from '#/platform/PlainImage';
import { useLang } from '#/store/context';

interface Props {
  imgUrl?: string;
  onCloseClick: () => void;
}

/** Large picture of the seasonal sticker. */
export const OrderChristmasModal = observer(({ imgUrl, onCloseClick }: Props) => (
  <Box
    hasCross
    closesBeside
    name={useLang('code').order_cup_title}
    style={styles.card}
    onClose={onCloseClick}
  >
    <PlainImage uri={getSrc(imgUrl, 640)} style={styles.picture} />
  </Box>
));

const styles = createStyles({
  card: { width: 320, padding: 0, overflow: 'hidden' },
  picture: { width: 320, height: 400 },
});
