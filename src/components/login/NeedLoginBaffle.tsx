import { observer } from 'mobx-react-lite';
import { Obstacle } from '#/kit/Obstacle';
import { useLang, useStores } from '#/store/context';

interface Props {
  /** Route path of the covered page. */
  nowPage?: string;
  /** Runs after the login. */
  onCallback?: () => void;
  explainText1?: string;
  explainText2?: string;
  buttonText?: string;
}

/** Covers a page that has nothing to show to guests. */
export const NeedLoginBaffle = observer((props: Props) => {
  const { nowPage, onCallback, explainText1, explainText2, buttonText } = props;
  const { user } = useStores();
  const texts = useLang('code');
  const logIn = () =>
    void user.checkLoginPipeline({ triggerPath: nowPage, loginCallBack: onCallback });
  return (
    <Obstacle
      picture="/img/common/img_norecord.png"
      reasons={[explainText1 || texts.center_login_need_text1, explainText2]}
      way={{ text: buttonText || texts.login_to_see, onPress: logIn }}
    />
  );
});
