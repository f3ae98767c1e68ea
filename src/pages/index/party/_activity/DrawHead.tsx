import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { partyTexts } from '#/texts/party';
import { type Draw, PartyDrawStage } from './Draw';
import { NoticeSwitch } from './NoticeSwitch';

export const DrawHead = observer(({ draw }: { draw: Draw }) => {
  const { theme, stage } = draw;
  const isDrawn = stage === PartyDrawStage.Drawn;
  const color = theme?.actThemeColor;
  return (
    <View style={[styles.head, isDrawn && styles.upperHalf]}>
      <PlainImage uri={theme?.actUpAdImg} style={styles.picture} />
      {!isDrawn && (
        <>
          <DrawButton draw={draw} />
          <View style={styles.words}>
            {[theme?.actFirstDesc, theme?.actSecondDesc].filter(Boolean).map((text) => (
              <Text key={text} style={[styles.text, { color }]}>
                {text}
              </Text>
            ))}
            {!!draw.id && (
              <View style={styles.notice}>
                <NoticeSwitch isOn={draw.isNoticed} color={color} onPress={draw.onNotice} />
              </View>
            )}
          </View>
        </>
      )}
    </View>
  );
});

const DrawButton = observer(({ draw }: { draw: Draw }) => {
  const [isPressed, setIsPressed] = useState(false);
  const { actNotButtonIcon, actButtonIcon, actFeedbackButtonIcon } = draw.theme ?? {};
  const isLocked = draw.stage === PartyDrawStage.Locked;
  const ownPicture = isLocked ? actNotButtonIcon : isPressed && actFeedbackButtonIcon;
  const picture = ownPicture || actButtonIcon;
  return (
    <Tappable
      aria-disabled={isLocked}
      aria-label={partyTexts.activityGo}
      style={[styles.button, isLocked && styles.locked]}
      onPressIn={() => setIsPressed(true)}
      onPressOut={() => setIsPressed(false)}
      onPress={draw.start}
    >
      {picture ? (
        <PlainImage uri={picture} style={styles.buttonPicture} />
      ) : (
        <Text style={styles.buttonText}>{partyTexts.activityGo}</Text>
      )}
    </Tappable>
  );
});

const styles = createStyles({
  head: { overflow: 'hidden' },
  upperHalf: { height: 300 },
  picture: { width: 375, height: 600 },
  button: { position: 'absolute', left: 118, top: 327, width: 140, height: 140 },
  locked: { opacity: 0.5 },
  buttonPicture: { width: 140, height: 140 },
  buttonText: {
    ...type.heading,
    borderRadius: 70,
    lineHeight: 140,
    overflow: 'hidden',
    textAlign: 'center',
    backgroundColor: colors.gold,
  },
  /** Begins on the lower end of the picture. */
  words: { minHeight: 114, marginTop: -114, marginHorizontal: 24, alignItems: 'center', gap: 2 },
  text: { ...type.text, textAlign: 'center' },
  notice: { marginTop: 14 },
});
