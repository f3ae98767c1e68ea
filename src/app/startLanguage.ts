import { getElepayLanguage } from '#/adapter/languageUtil';
import { PayManager } from '#/adapter/payManager';
import { AppConfig } from '#/config/appConfig';
import { LangStore } from '#/lang/langStore';
import { stores } from '#/store/registry';
import { languageIn } from '#/store/shopLanguage';
import './session';

let isStarted = false;

/** Requests the texts, once per start. In a browser this happens before the first render. */
export async function startLanguage() {
  if (isStarted) return;
  isStarted = true;
  const language = await languageIn(stores.shoppingBagStore.shop);
  void LangStore.setLang(language);
  PayManager.initElepay({
    publicKey: AppConfig.ElepayConf.publicKey,
    apiUrl: '',
    languageKey: getElepayLanguage(language),
  });
}

export function endLanguage() {
  isStarted = false;
}
