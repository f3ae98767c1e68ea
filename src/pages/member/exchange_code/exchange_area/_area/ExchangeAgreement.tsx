import { observer } from 'mobx-react-lite';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { AgreementTick } from '#/kit/AgreementTick';
import { useLang } from '#/store/context';

interface Props {
  hasAgreed: boolean;
  onAgree: (hasAgreed: boolean) => void;
}

/** What holds for a membership. */
export const ExchangeAgreement = observer((props: Props) => {
  const { nebbix_agree, nebbix_agreement } = useLang('member');
  const read = async () => Navigator.to(routes.protocolOpenNebbix);
  return <AgreementTick {...props} text={nebbix_agree} name={nebbix_agreement} onRead={read} />;
});
