import { observer } from 'mobx-react-lite';
import { Navigator } from '#/adapter/navigate';
import { readCardAgreement } from '#/components/giftCard/agreements';
import { routes } from '#/config/routes';
import { AgreementTick } from '#/kit/AgreementTick';
import { useLang, useStores } from '#/store/context';

interface Props {
  isMembership: boolean;
  hasAgreed: boolean;
  onAgree: (hasAgreed: boolean) => void;
}

/** What holds for a membership, or for gift cards. */
export const ExchangeAgreement = observer(({ isMembership, hasAgreed, onAgree }: Props) => {
  const { user } = useStores();
  const { nebbix_agree, nebbix_agreement } = useLang('member');
  const texts = useLang('vopp');
  const title = isMembership ? nebbix_agreement : texts.vopp_card_agreement_zhangcheng;
  const read = async () => {
    if (isMembership) return Navigator.to(routes.protocolOpenNebbix);
    return user.checkLoginPipeline({ loginCallBack: () => void readCardAgreement('charter') });
  };
  return (
    <AgreementTick
      text={isMembership ? nebbix_agree : texts.vopp_card_exchange_agree}
      name={title}
      hasAgreed={hasAgreed}
      onAgree={onAgree}
      onRead={read}
    />
  );
});
