import { Text, View } from 'react-native';
import { sharedPicture } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { memberTexts } from '#/texts/member';

const night = '#141D3A';

/** Tells members that the time to transfer their old card is over. */
export default class NebbixImmigrationPage extends Page {
  static override settings = { backgroundColor: night };

  override componentDidMount() {
    this.setTitle('');
    this.frame.setColors(night, '#fff');
  }

  render() {
    return (
      <View style={styles.page}>
        <Text role="heading" style={styles.title}>
          {memberTexts.migrationTitle}
        </Text>
        <Text style={styles.text}>{memberTexts.migrationText}</Text>
        <Tappable
          role="link"
          style={styles.link}
          onPress={() => Navigator.to(routes.vkaBindRecord)}
        >
          <Text style={styles.text}>{memberTexts.migrationLink}</Text>
          <Icon src="/img/common/common_icon_jump_white.png" style={styles.arrow} />
        </Tappable>
        <View style={styles.scene}>
          <Icon src={sharedPicture('main-pic2x')} style={styles.main} />
          <Icon src={sharedPicture('purpleStar')} style={styles.purpleStar} />
          <Icon src={sharedPicture('yellowStar')} style={styles.yellowStar} />
          <Icon src={sharedPicture('titan')} style={styles.titan} />
        </View>
      </View>
    );
  }
}

const styles = createStyles({
  page: { flexGrow: 1, padding: 20 },
  title: { ...type.title, color: '#fff' },
  text: { ...type.text, marginTop: 16, lineHeight: 26, color: '#fff' },
  link: { flexDirection: 'row', alignItems: 'flex-end', gap: 4 },
  arrow: { width: 14, height: 14, marginBottom: 6 },
  scene: { minHeight: 390, marginTop: 16, alignItems: 'center' },
  main: { width: 277, height: 367 },
  purpleStar: { position: 'absolute', right: 10, top: 42, width: 32, height: 32 },
  yellowStar: { position: 'absolute', left: 35, top: 110, width: 18, height: 18 },
  titan: { position: 'absolute', left: -28, top: 198, width: 62, height: 63 },
});
