import { StyleSheet, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { getCountryCode } from '#/api/agreement';
import { Answered } from '#/components/Answered';
import { eventNames } from '#/config/names';
import { emit } from '#/framework/pageResults';
import { Page } from '#/pages/Page';
import { Heading, lastZone } from '../_login/shared';
import { ZoneList } from '../_login/ZoneList';

/** Lets the customer choose a calling code for the page below. */
export default class ZoneSelectPage extends Page {
  static override settings = { disableScroll: true };

  private readonly zones = this.answerTo(getCountryCode);

  override componentDidMount() {
    this.setTitle(() => this.texts('home').select_country);
    void this.zones.load();
  }

  private choose(code: number) {
    lastZone.code = String(code);
    emit(eventNames.zoneCode, code);
    Navigator.back();
  }

  render() {
    return (
      <>
        <View style={styles.heading}>
          <Heading title={this.texts('home').select_country} />
        </View>
        <Answered answer={this.zones}>
          {(sections) => <ZoneList data={sections} onSelect={(code) => this.choose(code)} />}
        </Answered>
      </>
    );
  }
}

/** In points, like the list below. */
const styles = StyleSheet.create({
  heading: { paddingTop: 16, paddingHorizontal: 24, paddingBottom: 8 },
});
