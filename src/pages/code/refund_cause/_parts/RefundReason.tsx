import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { previewImage } from '#/adapter/imageUtil';
import type { RefundCauseRecord } from '#/api/records/refund';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { type } from '#/kit/type';
import { CardLine } from '#/pages/code/_order/DetailCard';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { orderTexts } from '#/texts/order';

export const RefundReason = observer(({ refund }: { refund: RefundCauseRecord }) => {
  const texts = useLang('refund');
  const { reason, reasonTags, refundImages } = refund;
  if (!reason) return null;
  const urls = refundImages.map(({ imageUrl }) => imageUrl);
  return (
    <Block title={texts.refund_cause}>
      <CardLine />
      {!!reasonTags && <Text style={styles.tag}>{`#${reasonTags}#`}</Text>}
      <Text style={styles.reason}>{reason}</Text>
      {urls.length > 0 && (
        <View style={styles.pictures}>
          {urls.map((currentUrl, index) => (
            <Tappable
              key={currentUrl}
              aria-label={`${orderTexts.refundPhoto} ${index + 1}`}
              onPress={() => void previewImage({ urls, currentUrl })}
            >
              <PlainImage isPhoto uri={currentUrl} style={styles.picture} />
            </Tappable>
          ))}
        </View>
      )}
    </Block>
  );
});

const styles = createStyles({
  tag: { ...type.text, color: colors.link },
  reason: type.text,
  pictures: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  picture: { width: 56, height: 55, borderRadius: 4 },
});
