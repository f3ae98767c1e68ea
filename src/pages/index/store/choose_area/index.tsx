import { action, observable, observableRef, runInAction } from 'mobx';
import { View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { ApiResponse } from '#/api/client';
import { type City, type Country, countriesIn, type District } from '#/api/records/area';
import { getCitiesIncludeCountry } from '#/api/shopDirectory';
import { areaName } from '#/components/shop/areaSelection';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import type { RouteParams } from '#/config/routes';
import { emit } from '#/framework/pageResults';
import { createStyles } from '#/framework/units';
import { AnimatedTabPane } from '#/kit/AnimatedTabPane';
import { AskAgain } from '#/kit/AskAgain';
import { FailedPage } from '#/kit/FailedPage';
import { TabHeader } from '#/kit/TabHeader';
import { TabPaneGroup } from '#/kit/TabPaneGroup';
import { Page } from '#/pages/Page';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { menuTexts } from '#/texts/menu';
import { AreaList, type AreaRow } from './_index/AreaList';

/** Each version of the app has a cache of its own. */
const cacheKey = `choose_area_key-${AppConfig.wxVersion}`;

/** Returns the cached areas at once. The server's response updates the cache for the next time. */
async function askAreas(): Promise<ApiResponse<Country[]>> {
  const cached = await getStorage(cacheKey, countriesIn);
  const fetched = getCitiesIncludeCountry().then((answer) => {
    if (answer.code === 0) void setStorage(cacheKey, answer.data);
    return answer;
  });
  return cached ? { code: 0, data: cached } : fetched;
}

const [countryTab, cityTab, districtTab] = [0, 1, 2];
const wholeCity = '-1';

const tapPause = 600;
/** Milliseconds to see the list of countries before the next one opens. */
const countriesDelay = 500;

const marked = (rows: AreaRow[], { code }: AreaRow) =>
  rows.map((row) => ({ ...row, checked: row.code === code }));

/** Page to limit the list of shops to a city or district. */
export default class ChooseAreaPage extends Page<
  RouteParams['/pages/index/store/choose_area/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  @observable accessor currentTab = countryTab;
  @observableRef accessor remoteCountryList: Country[] = [];
  @observableRef accessor selectedCounty: Country | undefined;
  @observableRef accessor selectedCity: City | undefined;
  @observableRef accessor selectedDistrict: District | undefined;
  @observableRef accessor localCountryList: AreaRow[] = [];
  @observableRef accessor localCityList: AreaRow[] = [];
  @observableRef accessor localDistrictList: AreaRow[] = [];
  private readonly areas = this.answerTo(askAreas);
  private acceptsTaps = false;

  override componentDidMount() {
    this.setTitle(() => menuTexts.areaPageTitle);
    void this.initialize();
  }

  private initialize = async () => {
    const countries = await this.areas.load();
    if (countries) runInAction(() => this.begin(countries));
  };

  private begin(countries: Country[]) {
    const { cityCode } = this.params;
    const [first] = countries;
    const isWanted = (city: City) => city.is_current === 1 || city.city_code === cityCode;
    this.remoteCountryList = countries;
    this.localCountryList = countries.map((country) => this.row(country, country === first));
    this.selectedCounty = first;
    this.listCities(isWanted);
    this.selectedCity = first?.city.findLast(isWanted);
    if (this.selectedCity) this.listDistricts(this.selectedCity);
    this.after(countriesDelay, () => this.openTab(this.selectedCity ? districtTab : cityTab));
    this.pauseTaps();
  }

  private nameOf(area: { name: string; name_en: string }) {
    return areaName(area, this.user.lang);
  }

  private row(area: District, checked: boolean): AreaRow {
    return { name: this.nameOf(area), code: area.code, checked };
  }

  private listCities(isChecked: (city: City) => boolean) {
    this.localCityList = (this.selectedCounty?.city ?? []).map((city) => ({
      name: this.nameOf(city),
      code: city.city_code,
      checked: isChecked(city),
    }));
  }

  private listDistricts({ district }: City) {
    const { districtCode } = this.params;
    const name = this.texts('index').area_all_district ?? '';
    const all = { name, name_en: 'All regions', code: wholeCity };
    this.localDistrictList = [
      this.row(all, !districtCode),
      ...district.map((one) => this.row(one, one.code === districtCode)),
    ];
  }

  @action private openTab(tab: number) {
    this.currentTab = tab;
  }

  private pauseTaps() {
    this.acceptsTaps = false;
    this.after(tapPause, () => {
      this.acceptsTaps = true;
    });
  }

  /** The second of two quick taps would hit the list that has just moved in. */
  private onTap<Tapped>(answer: (tapped: Tapped) => void) {
    return action((tapped: Tapped) => {
      if (!this.acceptsTaps) return;
      this.pauseTaps();
      answer(tapped);
    });
  }

  private chooseCountry = this.onTap((row: AreaRow) => {
    this.localCountryList = marked(this.localCountryList, row);
    this.selectedCounty = this.remoteCountryList.find(({ code }) => code === row.code);
    this.selectedCity = this.selectedCounty?.city.find((city) => city.is_current === 1);
    if (this.selectedCity) this.listDistricts(this.selectedCity);
    this.listCities((city) => city.is_current === 1);
    this.openTab(cityTab);
  });

  private chooseCity = this.onTap((row: AreaRow) => {
    const city = this.selectedCounty?.city.find(({ city_code }) => city_code === row.code);
    if (!city) return;
    this.localCityList = marked(this.localCityList, row);
    this.selectedCity = city;
    this.listDistricts(city);
    this.openTab(districtTab);
  });

  private chooseDistrict = this.onTap((row: AreaRow) => {
    const { selectedCounty: country, selectedCity: city } = this;
    if (!country || !city) return;
    this.localDistrictList = marked(this.localDistrictList, row);
    this.selectedDistrict = city.district.find(({ code }) => code === row.code);
    emit(eventNames.storeSelectArea, { country, city, district: this.selectedDistrict });
    Navigator.back();
  });

  private chooseTab = this.onTap((tab: number) => {
    if (tab !== districtTab || this.selectedCity) this.openTab(tab);
  });

  render() {
    const { obstacle, reason } = this.areas;
    if (obstacle) return <FailedPage reason={reason} retry={this.initialize} />;
    const { currentTab, selectedCounty, selectedCity, selectedDistrict } = this;
    const { area_choose, area_all_district } = this.texts('index');
    const title = (area: Country | City | District | undefined, none?: string) => ({
      title: area ? this.nameOf(area) : none,
    });
    const lists = [
      { data: this.localCountryList, choose: this.chooseCountry },
      { data: this.localCityList, choose: this.chooseCity },
      { data: this.localDistrictList, choose: this.chooseDistrict },
    ];
    return (
      <View style={styles.page}>
        <TabHeader
          current={currentTab}
          gravity="left"
          tabList={[
            title(selectedCounty, area_choose),
            title(selectedCity, area_choose),
            title(selectedDistrict, area_all_district),
          ]}
          onClick={(_, index) => this.chooseTab(index)}
        />
        <TabPaneGroup>
          {lists.map(({ data, choose }, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a pane is its place.
            <AnimatedTabPane key={index} index={index} current={currentTab}>
              <AreaList
                name={menuTexts.areaPageTitle}
                data={data}
                hasNextList={index !== districtTab}
                onItemClick={choose}
              />
            </AnimatedTabPane>
          ))}
        </TabPaneGroup>
        {!this.remoteCountryList.length && (
          <View style={styles.waiting}>
            <AskAgain retry={this.initialize} />
          </View>
        )}
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1 },
  waiting: { position: 'absolute', top: 160, left: 32, right: 32, alignItems: 'center', gap: 14 },
});
