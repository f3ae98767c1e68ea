import { observable, runInAction } from 'mobx';
import { Text, View } from 'react-native';
import { getUserSettingLanguage } from '#/adapter/languageUtil';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { Tappable } from '#/platform/Tappable';
import { like } from '#/utils/shape';

const storedText = like<string>('');

const system = 'system';
const options = [
  { type: system, label: 'follow_system' },
  { type: 'zh-CN', label: 'simple_chinese' },
  { type: 'zh-HK', label: 'traditional_chinese' },
  { type: 'en-US', label: 'english' },
] as const;

export default class LanguagePage extends Page {
  /** The current option; empty until storage was read. */
  @observable accessor marked = '';

  override componentDidMount() {
    this.setTitle(() => this.texts('language_setting').language_title);
    void this.readMarked();
  }

  private async readMarked() {
    const spoken = await getStorage(localStorageKeys.lang, storedText);
    const marked = spoken || (await getStorage(localStorageKeys.userLang, storedText)) || system;
    runInAction(() => {
      this.marked = marked === 'zh-MO' ? 'zh-HK' : marked;
    });
  }

  private async choose(type: string) {
    await setStorage(localStorageKeys.userLang, type);
    void LangStore.setLang(await getUserSettingLanguage());
    Navigator.tab(routes.my);
  }

  render() {
    const texts = this.texts('language_setting');
    return (
      <View role="radiogroup" aria-label={texts.language_title}>
        {options.map(({ type, label }) => {
          const isMarked = type === this.marked;
          return (
            <Tappable
              key={type}
              role="radio"
              aria-checked={isMarked}
              style={styles.row}
              onPress={() => void this.choose(type)}
            >
              <Text style={[styles.label, isMarked && styles.strong]}>{texts[label]}</Text>
              {isMarked && <Icon src="/img/common/gou.png" style={styles.check} />}
            </Tappable>
          );
        })}
      </View>
    );
  }
}

const styles = createStyles({
  row: {
    height: 60,
    marginHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: 1,
    borderBottomColor: colors.line,
  },
  label: { ...type.item, fontWeight: '400' },
  strong: { fontWeight: '600' },
  check: { width: 20, height: 20 },
});
