import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { rpx2px } from '#/adapter/systemUtil';
import type { CupStickerInput, CupStickerTemplate } from '#/api/records/cupSticker';
import { StickerCard, stickerPen } from '#/components/StickerCard';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';
import { like, parse } from '#/utils/shape';

interface Props extends Partial<Pick<CupStickerTemplate, 'bgImage' | 'toStyle' | 'formStyle'>> {
  isShow?: boolean;
  /** JSON with the texts `to`, `from` and `content`. */
  inputVal?: string;
  inputList?: CupStickerInput[];
  /** With "slide", a tap outside the sticker closes it, too. */
  animationType?: 'slide' | 'fade';
  onCloseModal: () => void;
}

/** The customer's cup sticker, as it was printed. */
export const CupStickerModal = observer((props: Props) => {
  const { isShow = false, bgImage = '', toStyle, formStyle, inputVal = '' } = props;
  const { inputList = [], animationType = 'fade', onCloseModal } = props;
  const texts = useLang('code');
  if (!isShow) return null;
  const written = parse(inputVal, like<Record<string, unknown>>({}));
  return (
    <Box
      hasCross
      closesBeside={animationType === 'slide'}
      name={texts.order_cup_title}
      style={styles.card}
      onClose={onCloseModal}
    >
      <Icon src="/img/code/detail/cup-modal-bg.png" style={styles.ground} />
      <Text role="heading" style={styles.title}>{`— ${texts.order_cup_title} —`}</Text>
      <View style={styles.frame}>
        <StickerCard bgImage={bgImage} toStyle={toStyle} formStyle={formStyle}>
          {inputList.map((box) => (
            <View key={box.key} style={placeOf(box)}>
              <Text
                allowFontScaling={false}
                style={[stickerPen(box), box.key === 'from' && styles.from]}
              >
                {String(written?.[box.key] ?? '')}
              </Text>
            </View>
          ))}
        </StickerCard>
      </View>
    </Box>
  );
});

/** Names stand at the bottom of their box, on the printed line. */
const placeOf = ({ key, width, height, top, left, right }: CupStickerInput) => ({
  position: 'absolute' as const,
  width: rpx2px(width),
  height: rpx2px(height),
  top: rpx2px(top),
  ...(left && { left: rpx2px(left) }),
  ...(right && { right: rpx2px(right) }),
  justifyContent: key === 'content' ? ('flex-start' as const) : ('flex-end' as const),
});

const styles = createStyles({
  card: { width: 320, padding: 0, overflow: 'hidden', alignItems: 'center' },
  ground: { position: 'absolute', top: 0, width: 320, height: 344 },
  title: { ...type.label, paddingVertical: 17 },
  frame: {
    marginBottom: 20,
    borderWidth: 6,
    borderColor: '#fff',
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
  from: { textAlign: 'right' },
});
