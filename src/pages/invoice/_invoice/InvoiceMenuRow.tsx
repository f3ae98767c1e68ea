import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { InvoiceInProgress } from '#/store/invoiceInProgress';

interface Props {
  name?: string;
  note?: string;
  /** Page to open. An invoice requested there leads back to the page with this row. */
  href?: string;
  onClickMenu?: () => void;
  noBorder?: boolean;
}

export function InvoiceMenuRow({ name, note, href, onClickMenu, noBorder }: Props) {
  const open = () => {
    if (href) {
      InvoiceInProgress.successRoute = '2';
      Navigator.to(href);
    }
    onClickMenu?.();
  };
  return (
    <Tappable style={styles.row} onPress={open}>
      <View style={[styles.content, !noBorder && styles.border]}>
        <View style={styles.text}>
          <Text style={styles.name}>{name}</Text>
          {!!note && <Text style={textStyles.note}>{note}</Text>}
        </View>
        <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />
      </View>
    </Tappable>
  );
}

const styles = createStyles({
  row: { paddingHorizontal: 16, backgroundColor: '#fff' },
  content: { minHeight: 60, paddingVertical: 12, flexDirection: 'row', alignItems: 'center' },
  border: { borderBottomWidth: 0.5, borderBottomColor: colors.line },
  text: { flex: 1, gap: 2 },
  name: type.label,
  arrow: { width: 15, height: 15 },
});
