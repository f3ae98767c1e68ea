import { observer } from 'mobx-react-lite';
import { consent } from '#/adapter/consent';
import { AppUpdateAlert } from '#/components/AppUpdateAlert';
import { AgreementModal } from './AgreementModal';

/** What decides whether the app can be used at all. It belongs to no page, so that none leads past it. */
export const Entrance = observer(() => {
  if (consent.isGiven) return <AppUpdateAlert />;
  return consent.isGiven === false && <AgreementModal />;
});
