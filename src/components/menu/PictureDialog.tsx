import type { ReactNode } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { getSrc } from '../../adapter/imageUtil';
import { colors } from '../../config/colors';
import { createStyles } from '../../framework/units';
import { Icon } from '../Icon';

interface Choice {
  text?: string;
  onPress: () => void;
}

interface Props {
  /** Its path on the CDN. */
  picture: string;
  title?: string;
  /** A long title is written smaller. */
  hasLongTitle?: boolean;
  children?: ReactNode;
  /** Left, and quieter than the one that is proposed. */
  other: Choice;
  proposed: Choice;
  /** Puts a cross in the corner. */
  close?: Choice;
}

/** A question over the menu, with a picture of what it is about. */
export function PictureDialog(props: Props) {
  const { picture, title, hasLongTitle = false, children, other, proposed, close } = props;
  return (
    <View style={styles.layer}>
      <View role="dialog" aria-modal aria-label={title} style={styles.card}>
        <Image
          style={styles.picture}
          source={{ uri: getSrc(picture, -1) }}
          alt=""
          resizeMode="cover"
        />
        <Text role="heading" style={[styles.title, hasLongTitle && styles.longTitle]}>
          {title}
        </Text>
        {children}
        <View style={styles.buttons}>
          {[other, proposed].map(({ text, onPress }, index) => (
            <Pressable
              key={text}
              role="button"
              style={({ pressed }) => [
                styles.button,
                index === 1 && styles.strong,
                pressed && styles.pressed,
              ]}
              onPress={onPress}
            >
              <Text style={[styles.text, index === 1 && styles.strongText]}>{text}</Text>
            </Pressable>
          ))}
        </View>
        {close ? (
          <Pressable
            role="button"
            aria-label={close.text}
            hitSlop={10}
            style={styles.close}
            onPress={close.onPress}
          >
            <Icon src="/img/index/round_close_btn.png" style={styles.cross} />
          </Pressable>
        ) : null}
      </View>
    </View>
  );
}

const styles = createStyles({
  layer: {
    ...StyleSheet.absoluteFill,
    zIndex: 300,
    elevation: 3,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  card: { width: 295, paddingBottom: 20, borderRadius: 16, backgroundColor: '#fff' },
  picture: { height: 169, borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  title: {
    marginTop: 18,
    marginHorizontal: 20,
    fontSize: 17,
    lineHeight: 24,
    fontWeight: '600',
    textAlign: 'center',
    color: colors.ink,
  },
  longTitle: { fontSize: 14, lineHeight: 20 },
  buttons: { marginTop: 20, paddingHorizontal: 20, flexDirection: 'row', gap: 12 },
  button: {
    flex: 1,
    minHeight: 42,
    paddingHorizontal: 8,
    paddingVertical: 6,
    borderRadius: 21,
    borderWidth: 1,
    borderColor: colors.gold,
    alignItems: 'center',
    justifyContent: 'center',
  },
  strong: { backgroundColor: colors.gold },
  pressed: { opacity: 0.7 },
  text: { fontSize: 14, textAlign: 'center', color: colors.link },
  strongText: { fontWeight: '600', color: '#fff' },
  close: { position: 'absolute', top: 10, right: 10 },
  cross: { width: 26, height: 26 },
});
