import { getWallet } from '#/api/document';
import type { WalletBlock } from '#/api/records/document';
import { protocolTexts } from '#/texts/protocol';
import { DocumentPage } from '../DocumentPage';
import { walletCharter } from './_document/blocks';

export default class WalletCharterPage extends DocumentPage<WalletBlock[]> {
  protected ask = getWallet;
  protected draw = walletCharter;
  protected override title = () => protocolTexts.wallet;
}
