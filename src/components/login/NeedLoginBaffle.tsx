import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';

interface Props {
  /** Route path of the page that it covers. */
  nowPage?: string;
  /** Runs once the customer is logged in. */
  onCallback?: () => void;
  explainText1?: string;
  explainText2?: string;
  buttonText?: string;
}

/** Covers a page that has nothing to show to a guest. */
export const NeedLoginBaffle = observer((props: Props) => {
  const { nowPage, onCallback, explainText1, explainText2, buttonText } = props;
  const { user } = useStores();
  const texts = useLang('code');
  const logIn = () =>
    void user.checkLoginPipeline({ triggerPath: nowPage, loginCallBack: onCallback });
  return (
    <View style={styles.page}>
      <Icon src="/img/common/common-no-network.png" style={styles.picture} />
      <View style={styles.texts}>
        <Text style={styles.text}>{explainText1 || texts.center_login_need_text1}</Text>
        {explainText2 ? <Text style={styles.text}>{explainText2}</Text> : null}
      </View>
      <Tappable style={styles.button} onPress={logIn}>
        <Text style={styles.buttonText}>{buttonText || texts.login_to_see}</Text>
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  page: {
    ...StyleSheet.absoluteFill,
    zIndex: layers.obstacle,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 32,
    backgroundColor: '#fff',
  },
  picture: { width: 180, height: 150 },
  texts: { marginTop: 32, marginBottom: 25, gap: 4 },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.quiet },
  button: {
    minWidth: 180,
    height: 40,
    paddingHorizontal: 20,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.ink,
  },
  buttonText: { fontSize: 15, fontWeight: '500', color: '#fff' },
});
