import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { Analytics } from '#/api/analytics';
import type { BannerVo } from '#/api/records/home';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { homeTexts } from '#/texts/home';
import { Picture } from './Picture';

interface Props {
  banner: BannerVo;
  /** Position in the carousel. */
  index: number;
  /** Whether the picture may be loaded yet. */
  isWanted: boolean;
  onPicture: () => void;
  onClick: (banner: BannerVo) => void;
}

export const HomeBannerItem = observer(({ banner, index, isWanted, onPicture, onClick }: Props) => {
  const { id, title, imageUrl } = banner;
  const tap = () => {
    onClick(banner);
    const data = { eventId: '1.2.2.1', bannerId: id, idx: index };
    Analytics.postUserBase({ type: 'click', data });
  };
  return (
    <Tappable
      aria-label={title || `${homeTexts.banner} ${index + 1}`}
      style={styles.item}
      onPress={tap}
    >
      {isWanted && imageUrl && (
        <Picture uri={getSrc(imageUrl, -1)} style={StyleSheet.absoluteFill} onAnswer={onPicture} />
      )}
    </Tappable>
  );
});

const styles = createStyles({ item: { width: 375, height: '100%' } });
