import { reaction } from 'mobx';
import { setTabBarItem } from '#/adapter/tabBar';
import { LangStore } from '#/lang/langStore';
import { stores } from '#/store/registry';

const keys = ['bar_home', 'bar_index', 'bar_inspiration', 'bar_take', 'bar_my'] as const;

/** Keeps the texts of the tab bar in the app's language. Returns a function that stops this. */
export const followLanguage = () =>
  reaction(
    () => LangStore.getLang(stores.user.lang, 'tab'),
    (texts) => {
      for (const [index, key] of keys.entries()) {
        const text = texts[key];
        if (text) void setTabBarItem({ index, text });
      }
    },
    { fireImmediately: true },
  );
