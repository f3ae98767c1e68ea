import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { commonTexts } from '#/texts/common';
import { Icon } from './Icon';
import { type } from './type';

export const SheetHeader = observer(
  ({ title, onClose }: { title?: string; onClose: () => void }) => {
    return (
      <View style={styles.header}>
        <Text role="heading" numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        <Tappable
          aria-label={commonTexts.close}
          hitSlop={12}
          style={styles.close}
          onPress={onClose}
        >
          <Icon src="/img/common/ic_app_update_close.png" style={styles.closeIcon} />
        </Tappable>
      </View>
    );
  },
);

const styles = createStyles({
  // Keeps long titles clear of the cross.
  header: {
    minHeight: 56,
    paddingVertical: 8,
    paddingHorizontal: 52,
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: { ...type.heading, textAlign: 'center' },
  close: { position: 'absolute', top: 19, right: 20 },
  closeIcon: { width: 15, height: 15 },
});
