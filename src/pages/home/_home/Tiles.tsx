import { Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import type { HomeModule } from '#/api/records/home';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { Picture } from './Picture';

interface TileProps {
  /** Picture and texts from the server. The app's own are used where they are missing. */
  module?: HomeModule;
  image: string;
  title?: string;
  /** Shows placeholders until the server has answered. */
  waiting: boolean;
  onPress: () => void;
}

const pictureOf = ({ module, image }: TileProps) => getSrc(module?.imageUrl || image, -1);
const titleOf = ({ module, title = '' }: TileProps) => module?.title || title.toUpperCase();

const Shape = ({ width, height }: { width: number; height: number }) => (
  <View style={[styles.shape, { width, height }]} />
);

/** The large tile for pickup or delivery. */
export function EntryTile(props: TileProps) {
  const title = titleOf(props);
  return (
    <Tappable aria-label={title} style={styles.entry} onPress={props.onPress}>
      {props.waiting ? (
        <>
          <View style={[styles.entryPicture, styles.shape]} />
          <Shape width={72} height={18} />
          <Shape width={96} height={11} />
        </>
      ) : (
        <>
          <Picture uri={pictureOf(props)} resizeMode="contain" style={styles.entryPicture} />
          <Text numberOfLines={1} style={styles.entryTitle}>
            {title}
          </Text>
          <Text numberOfLines={1} style={styles.text}>
            {props.module?.copywriting}
          </Text>
        </>
      )}
    </Tappable>
  );
}

export function GroupOrderRow(props: TileProps) {
  const title = titleOf(props);
  return (
    <Tappable aria-label={title} style={styles.group} onPress={props.onPress}>
      {props.waiting ? (
        <>
          <View style={[styles.groupPicture, styles.shape]} />
          <View style={styles.groupTexts}>
            <Shape width={72} height={15} />
            <Shape width={132} height={11} />
          </View>
        </>
      ) : (
        <>
          <Picture uri={pictureOf(props)} resizeMode="contain" style={styles.groupPicture} />
          <View style={styles.groupTexts}>
            <Text numberOfLines={1} style={styles.groupTitle}>
              {title}
            </Text>
            <Text numberOfLines={1} style={styles.text}>
              {props.module?.copywriting}
            </Text>
          </View>
          <View style={styles.arrow} />
        </>
      )}
    </Tappable>
  );
}

export function BusinessTile(props: TileProps) {
  const title = titleOf(props);
  const { module, waiting, onPress } = props;
  const backgroundColor = waiting ? '#F6F4F2' : module?.bgColor || '#f0f0f0';
  return (
    <Tappable aria-label={title} style={[styles.business, { backgroundColor }]} onPress={onPress}>
      {!waiting && (
        <>
          <Text numberOfLines={1} style={styles.businessTitle}>
            {title}
          </Text>
          <Text numberOfLines={1} style={styles.text}>
            {module?.copywriting}
          </Text>
          <Picture uri={pictureOf(props)} resizeMode="contain" style={styles.businessPicture} />
        </>
      )}
    </Tappable>
  );
}

const styles = createStyles({
  shape: { borderRadius: 6, backgroundColor: '#F1EEEA' },
  text: type.note,

  entry: { flex: 1, alignItems: 'center', gap: 2, paddingTop: 10, paddingBottom: 10 },
  entryPicture: { flex: 1, width: 132 },
  entryTitle: type.heading,

  group: { flexDirection: 'row', alignItems: 'center', height: '30%', paddingHorizontal: 16 },
  groupPicture: { width: 72, height: '76%' },
  groupTexts: { flex: 1, gap: 2, marginHorizontal: 12 },
  groupTitle: { ...type.item, fontWeight: '600' },
  arrow: {
    width: 7,
    height: 7,
    borderTopWidth: 1.5,
    borderRightWidth: 1.5,
    borderColor: '#C9C4BE',
    transform: [{ rotate: '45deg' }],
  },

  business: {
    width: '32%',
    height: '100%',
    borderRadius: 10,
    paddingTop: 10,
    paddingHorizontal: 10,
    overflow: 'hidden',
  },
  businessTitle: { ...type.label, fontWeight: '600' },
  businessPicture: { flex: 1, marginTop: 4, marginBottom: 6, marginHorizontal: -6 },
});
