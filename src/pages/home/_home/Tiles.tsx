import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import type { HomeModule } from '#/api/records/home';
import { colors } from '#/config/colors';
import { createStyles, hasLargeText } from '#/framework/units';
import { type } from '#/kit/type';
import { clausesText } from '#/lang/phrases';
import { Tappable } from '#/platform/Tappable';
import { Picture } from './Picture';

export interface TileProps {
  name: string;
  /** Picture and texts from the server. The app's own are used where they are missing. */
  module?: HomeModule;
  image: string;
  title?: string;
  /** Shows placeholders until the server has answered. */
  waiting: boolean;
  /** Why the tile is greyed out. It can still be tapped. */
  obstacle?: string;
  onPress: () => void;
}

const pictureOf = ({ module, image }: TileProps) => getSrc(module?.imageUrl || image, -1);
const titleOf = ({ module, title = '' }: TileProps) => module?.title || title.toUpperCase();
const textOf = ({ module, obstacle }: TileProps) => obstacle ?? module?.copywriting;
const tapOf = (tile: TileProps) => ({
  'aria-label': clausesText(titleOf(tile), tile.obstacle),
  'aria-disabled': !!tile.obstacle,
  onPress: tile.onPress,
});

const TilePicture = ({ tile, style }: { tile: TileProps; style: StyleProp<ViewStyle> }) => (
  <View style={[style, !!tile.obstacle && styles.faded]}>
    <Picture uri={pictureOf(tile)} resizeMode="contain" style={StyleSheet.absoluteFill} />
  </View>
);

const Shape = ({ width, height }: { width: number; height: number }) => (
  <View style={[styles.shape, { width, height }]} />
);

/** The large tile for pickup or delivery. */
function EntryTile(props: TileProps) {
  const isClosed = !!props.obstacle;
  return (
    <Tappable {...tapOf(props)} style={styles.entry}>
      {props.waiting ? (
        <>
          <View style={[styles.entryPicture, styles.shape]} />
          <Shape width={72} height={18} />
          <Shape width={96} height={11} />
        </>
      ) : (
        <>
          <TilePicture tile={props} style={styles.entryPicture} />
          <Text style={[styles.entryTitle, isClosed && styles.closed]}>{titleOf(props)}</Text>
          <Text style={styles.entryText}>{textOf(props)}</Text>
        </>
      )}
    </Tappable>
  );
}

/** A tile as wide as its card. */
function EntryRow(props: TileProps) {
  const isClosed = !!props.obstacle;
  return (
    <Tappable {...tapOf(props)} style={styles.row}>
      {props.waiting ? (
        <>
          <View style={[styles.rowPicture, styles.shape]} />
          <View style={styles.rowTexts}>
            <Shape width={72} height={15} />
            <Shape width={132} height={11} />
          </View>
        </>
      ) : (
        <>
          <TilePicture tile={props} style={styles.rowPicture} />
          <View style={styles.rowTexts}>
            <Text style={[styles.rowTitle, isClosed && styles.closed]}>{titleOf(props)}</Text>
            <Text style={styles.text}>{textOf(props)}</Text>
          </View>
          {!isClosed && <View style={styles.arrow} />}
        </>
      )}
    </Tappable>
  );
}

interface EntryCardProps {
  pickup: TileProps;
  delivery: TileProps;
  groupOrder: TileProps;
}

/** The ways to order drinks. */
export const EntryCard = ({ pickup, delivery, groupOrder }: EntryCardProps) => (
  <View style={styles.card}>
    {hasLargeText() ? (
      <>
        <EntryRow {...pickup} />
        <View style={styles.line} />
        <EntryRow {...delivery} />
      </>
    ) : (
      <View style={styles.entries}>
        <EntryTile {...pickup} />
        <View style={styles.divider} />
        <EntryTile {...delivery} />
      </View>
    )}
    <View style={styles.line} />
    <EntryRow {...groupOrder} />
  </View>
);

function BusinessTile({ isWide, ...props }: TileProps & { isWide: boolean }) {
  const { module, waiting } = props;
  const backgroundColor = waiting ? '#F6F4F2' : module?.bgColor || '#f0f0f0';
  return (
    <Tappable
      {...tapOf(props)}
      style={[styles.business, isWide && styles.wideBusiness, { backgroundColor }]}
    >
      {!waiting && (
        <>
          <View style={isWide && styles.wideTexts}>
            <Text style={styles.businessTitle}>{titleOf(props)}</Text>
            <Text style={styles.text}>{textOf(props)}</Text>
          </View>
          <TilePicture tile={props} style={isWide ? styles.widePicture : styles.businessPicture} />
        </>
      )}
    </Tappable>
  );
}

/** What else the chain offers. What the region doesn't have is smaller, and comes last. */
export function BusinessTiles({ tiles }: { tiles: TileProps[] }) {
  const open = tiles.filter(({ obstacle }) => !obstacle);
  const closed = tiles.filter(({ obstacle }) => obstacle);
  const isWide = hasLargeText() || open.length === 1;
  return (
    <>
      {open.length > 0 && (
        <View style={[styles.businesses, isWide && styles.wideBusinesses]}>
          {open.map((tile) => (
            <BusinessTile key={tile.name} {...tile} isWide={isWide} />
          ))}
        </View>
      )}
      {closed.length > 0 && (
        <View style={styles.others}>
          <Text style={styles.reason}>{closed[0]?.obstacle}</Text>
          <View style={styles.otherTiles}>
            {closed.map((tile) => (
              <Tappable
                key={tile.name}
                {...tapOf(tile)}
                style={[styles.other, hasLargeText() && styles.largeOther]}
              >
                <Text style={styles.otherTitle}>{titleOf(tile)}</Text>
                <TilePicture tile={tile} style={styles.otherPicture} />
              </Tappable>
            ))}
          </View>
        </View>
      )}
    </>
  );
}

const styles = createStyles({
  shape: { borderRadius: 6, backgroundColor: '#F1EEEA' },
  text: type.note,
  faded: { opacity: 0.4 },
  closed: { color: colors.quiet },

  card: {
    flexGrow: 1,
    width: '100%',
    justifyContent: 'space-evenly',
    borderRadius: 14,
    backgroundColor: '#fff',
  },
  entries: { flexGrow: 1, flexDirection: 'row' },
  divider: { width: 1, height: '56%', alignSelf: 'center', backgroundColor: '#F0EDEA' },
  line: { height: 1, marginHorizontal: 16, backgroundColor: '#F0EDEA' },

  entry: { flex: 1, alignItems: 'center', gap: 2, paddingVertical: 12, paddingHorizontal: 8 },
  entryPicture: { flexGrow: 1, height: 60, width: '100%' },
  entryTitle: { ...type.heading, textAlign: 'center' },
  entryText: { ...type.note, textAlign: 'center' },

  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 66,
    paddingVertical: 12,
    paddingHorizontal: 16,
  },
  rowPicture: { width: 72, height: 50 },
  rowTexts: { flex: 1, gap: 2, marginLeft: 12, marginRight: 4 },
  rowTitle: { ...type.item, fontWeight: '600' },
  arrow: {
    width: 7,
    height: 7,
    borderTopWidth: 1.5,
    borderRightWidth: 1.5,
    borderColor: '#C9C4BE',
    transform: [{ rotate: '45deg' }],
  },

  businesses: { flexGrow: 1, flexDirection: 'row', gap: 7, width: '100%' },
  wideBusinesses: { flexGrow: 0, flexDirection: 'column' },
  business: {
    flex: 1,
    borderRadius: 10,
    paddingTop: 10,
    paddingHorizontal: 10,
    overflow: 'hidden',
  },
  businessTitle: { ...type.label, fontWeight: '600' },
  businessPicture: {
    flexGrow: 1,
    height: 46,
    marginTop: 4,
    marginBottom: 6,
    marginHorizontal: -6,
  },
  wideBusiness: {
    flexGrow: 0,
    flexShrink: 0,
    flexBasis: 'auto',
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 76,
    paddingVertical: 10,
    paddingHorizontal: 16,
  },
  wideTexts: { flex: 1, gap: 2 },
  widePicture: { width: 92, height: 60 },

  others: { width: '100%', gap: 8 },
  reason: { ...type.note, textAlign: 'center' },
  otherTiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 7 },
  other: {
    flexGrow: 1,
    flexBasis: 100,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 8,
    paddingHorizontal: 8,
    borderRadius: 10,
    backgroundColor: colors.disabled,
  },
  largeOther: {
    flexBasis: '100%',
    paddingHorizontal: 16,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  otherPicture: { width: 64, height: 44 },
  otherTitle: { ...type.label, color: colors.quiet, textAlign: 'center' },
});
