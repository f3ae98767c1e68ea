import { useEffect } from 'react';
import { useEvery } from '#/framework/shown';
import { openOverlay } from '#/platform/overlay';
import { useStores } from '#/store/context';
import type { ShareEnd, WalletShare } from '#/store/payment/walletPassword';
import { WalletPasswordSheet } from './WalletPasswordSheet';

interface Props {
  share: WalletShare;
  close: (answer: ShareEnd) => void;
}

const pause = 5000;

function ShareSheet({ share, close }: Props) {
  const { lookUp } = share;
  const { user } = useStores();
  // Another customer has another wallet.
  useEffect(() => user.onCustomerChange(() => close('closed')), [user, close]);
  useEvery(pause, async () => {
    const standing = await lookUp();
    if (standing === 'paid' || standing === 'over') close('closed');
    return !!standing;
  });
  return (
    <WalletPasswordSheet
      {...share}
      onClose={(redirect) => close(redirect === false ? 'short' : 'closed')}
      onPaid={() => close('paid')}
    />
  );
}

/** Asks for the wallet's password over the current page, and pays the wallet's share. */
export const askWalletPassword = (share: WalletShare) =>
  openOverlay<ShareEnd>((close) => <ShareSheet share={share} close={close} />, {
    cancelled: 'closed',
  });
