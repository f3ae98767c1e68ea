import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { createStyles } from '#/framework/units';
import { textStyles } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import type { ActivityButtonColors, Draw } from './Draw';

interface FaceProps {
  text?: string;
  look: ActivityButtonColors;
}

const Face = ({ text, look: { content, frame, padding } }: FaceProps) => (
  <View style={[styles.button, { borderColor: frame, backgroundColor: padding }]}>
    <Text style={[textStyles.label, { color: content }]}>{text}</Text>
  </View>
);

const Button = ({ onPress, ...face }: FaceProps & { onPress: () => void }) => (
  <Tappable onPress={onPress}>
    <Face {...face} />
  </Tappable>
);

interface Props {
  draw: Draw;
  onShare: () => void;
}

/** Shows the winner whether their money has been sent, with the buttons that apply. */
export const WinnerActions = observer(({ draw, onShare }: Props) => (
  <View style={styles.row}>
    <Actions draw={draw} onShare={onShare} />
  </View>
));

const Actions = observer(({ draw, onShare }: Props) => {
  const texts = useLang('party');
  const { mainColors: main, minorColors: minor, result, theme } = draw;
  const share = theme?.shareButtonDesc;
  switch (result?.status ?? 0) {
    case 0:
    case 1:
      return (
        <>
          <Button
            text={texts.party_activity_view_method}
            look={main}
            onPress={() => draw.open('way')}
          />
          <Button text={share} look={minor} onPress={onShare} />
        </>
      );
    case 2:
      return <Face text={`${texts.party_activity_issuing}…`} look={main} />;
    case 3:
      return (
        <>
          <Button
            text={texts.party_activity_issued}
            look={minor}
            onPress={() => draw.open('sent')}
          />
          <Button text={share} look={main} onPress={onShare} />
        </>
      );
    case 4:
      return (
        <CustomerServiceButton>
          <Face text={texts.party_activity_issuance_failed} look={minor} />
        </CustomerServiceButton>
      );
    case 5:
      return <Text style={textStyles.note}>{texts.party_activity_cancel_issue}</Text>;
    default:
      return null;
  }
});

const styles = createStyles({
  row: { marginTop: 16, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 14 },
  button: {
    minWidth: 90,
    minHeight: 40,
    paddingHorizontal: 18,
    borderWidth: 1,
    borderRadius: 21.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
