import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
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
      <Button
        size="medium"
        text={buttonText || texts.login_to_see}
        style={styles.button}
        onPress={logIn}
      />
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
  text: { ...type.text, textAlign: 'center' },
  button: { minWidth: 180 },
});
