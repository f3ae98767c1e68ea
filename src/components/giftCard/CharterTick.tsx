import { observer } from 'mobx-react-lite';
import { AgreementTick } from '#/kit/AgreementTick';
import { documentName, marked, together } from '#/lang/phrases';
import { useLang, useStores } from '#/store/context';
import { readCardAgreement } from './agreements';

interface Props {
  hasAgreed: boolean;
  onAgree: (hasAgreed: boolean) => void;
}

/** The consent to the prepaid-card terms, required to add a printed card. */
export const CharterTick = observer((props: Props) => {
  const { user } = useStores();
  const texts = useLang('vopp');
  const name = documentName(texts.vopp_card_agreement_zhangcheng);
  const read = () =>
    user.checkLoginPipeline({ loginCallBack: () => void readCardAgreement('charter') });
  return (
    <AgreementTick
      {...props}
      text={together(texts.vopp_card_exchange_agree, marked('link', name))}
      name={name}
      onRead={read}
    />
  );
});
