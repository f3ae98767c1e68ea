import { getSrc } from '#/adapter/imageUtil';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { PlainImage } from '#/platform/PlainImage';

interface Props {
  imgUrl?: string;
  onCloseClick: () => void;
}

/** The picture behind the seasonal banner. */
export const OrderChristmasModal = ({ imgUrl, onCloseClick }: Props) => (
  <Box hasCross closesBeside style={styles.card} onClose={onCloseClick}>
    <PlainImage uri={getSrc(imgUrl, 640)} style={styles.picture} />
  </Box>
);

const styles = createStyles({
  card: { width: 320, padding: 0, overflow: 'hidden' },
  picture: { width: 320, height: 400 },
});
