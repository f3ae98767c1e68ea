import { phone } from './phone';

export const localeCountry = () => phone.state.localeCountry;
export const onLocaleChange = (listener: () => void) => phone.on('locale', listener);
