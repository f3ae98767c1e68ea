import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import type { ComboDetailReply } from '#/api/records/menu';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { textStyles, type } from '#/kit/type';
import { labelText } from '#/lang/phrases';
import { PlainImage } from '#/platform/PlainImage';
import { type ComboChoice, partitionNo } from '#/rules/menu/comboChoice';
import { placeholderPicture } from '#/rules/menu/gallery';
import { useLang } from '#/store/context';

interface Props {
  combo: ComboDetailReply;
  choice: ComboChoice;
}

export const ComboHeader = observer(({ combo, choice }: Props) => {
  const texts = useLang('index');
  const { image, name, discount = 0, partitions } = combo;
  const hasMaterials = Object.values(choice).some(({ price }) => price.materialPrice > 0);
  return (
    <View style={styles.header}>
      <PlainImage style={styles.picture} uri={getSrc(image || placeholderPicture, 192)} />
      <View style={styles.words}>
        <Text role="heading" numberOfLines={2} style={textStyles.heading}>
          {name}
        </Text>
        {hasMaterials && discount < 1 ? (
          <Text style={styles.note}>{texts.combo_meal_material_price_tip}</Text>
        ) : null}
        {partitions.map((partition) => {
          const no = partitionNo(partition);
          const chosen = choice[no];
          return chosen ? (
            <Text key={no} numberOfLines={1} style={textStyles.note}>
              {labelText(partition.name, chosen.name)}
            </Text>
          ) : null;
        })}
      </View>
    </View>
  );
});

const styles = createStyles({
  header: { flexDirection: 'row', gap: 12, padding: 16, backgroundColor: '#fff' },
  picture: { width: 96, height: 96, borderRadius: 12, backgroundColor: colors.ground },
  words: { flex: 1, justifyContent: 'center', gap: 4 },
  note: { ...type.note, color: colors.link },
});
