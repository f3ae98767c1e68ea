import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { previewImage } from '#/adapter/imageUtil';
import type { RefundCauseRecord } from '#/api/records/refund';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

/** What the customer chose, wrote and showed. */
export const RefundReason = observer(({ refund }: { refund: Partial<RefundCauseRecord> }) => {
  const texts = useLang('refund');
  const { reason, reasonTags, refundImages } = refund;
  if (!reason) return null;
  const urls = refundImages?.map(({ imageUrl }) => imageUrl) ?? [];
  return (
    <View style={styles.block}>
      <Text role="heading" style={styles.title}>
        {texts.refund_cause}
      </Text>
      {!!reasonTags && <Text style={styles.tag}>{`#${reasonTags}#`}</Text>}
      <Text style={styles.reason}>{reason}</Text>
      {urls.length > 0 && (
        <View style={styles.pictures}>
          {urls.map((currentUrl, index) => (
            <Tappable
              key={currentUrl}
              aria-label={`${texts.refund_photo} ${index + 1}`}
              onPress={() => void previewImage({ urls, currentUrl })}
            >
              <PlainImage uri={currentUrl} style={styles.picture} />
            </Tappable>
          ))}
        </View>
      )}
    </View>
  );
});

const styles = createStyles({
  block: { paddingHorizontal: 16, paddingBottom: 16, backgroundColor: '#fff' },
  title: {
    marginBottom: 12,
    fontSize: 13,
    lineHeight: 44,
    fontWeight: '500',
    color: colors.ink,
    borderBottomWidth: 1,
    borderColor: colors.line,
  },
  tag: { marginBottom: 4, fontSize: 13, lineHeight: 20, color: '#DBA870' },
  reason: { fontSize: 13, lineHeight: 20, color: colors.ink },
  pictures: { flexDirection: 'row', flexWrap: 'wrap', gap: 16, marginTop: 15 },
  picture: { width: 56, height: 55, borderRadius: 4 },
});
