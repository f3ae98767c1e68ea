import { StyleSheet, Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { SystemInfo } from '#/adapter/systemInfo';
import { getMemberRank } from '#/api/agreement';
import type { RankSection } from '#/api/records/document';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { DocumentPage } from '../DocumentPage';

export default class MemberRankRulePage extends DocumentPage<RankSection[]> {
  protected place = '/pages/protocol/member_rank/index';
  protected ask = getMemberRank;
  protected override title = () => this.texts('protocol').protocol_member_rank;

  protected draw(sections: RankSection[]) {
    return sections.map((section) => <Rank key={section.title} section={section} />);
  }

  protected override body() {
    return (
      <View style={styles.page}>
        {this.content}
        <Button
          style={styles.questions}
          text={this.texts('protocol').protocol_questions}
          onPress={() => Navigator.to(AppConfig.routes.questionCommon)}
        />
        {SystemInfo.checkIsIPhoneXSeries && <View style={styles.homeIndicator} />}
      </View>
    );
  }
}

function Rank({ section: { title, titleTip, dataTable, pointList } }: { section: RankSection }) {
  return (
    <View style={styles.section}>
      <Text style={styles.title}>{`• ${title}`}</Text>
      {titleTip && <Text style={styles.tip}>{titleTip}</Text>}
      {dataTable && (
        <View style={styles.table}>
          {dataTable.map((row) => (
            <View key={row.map(({ val }) => val).join()} style={styles.row}>
              {row.map(({ type, val }) => (
                <View key={val} style={[styles.cell, type === 'th' && styles.headingCell]}>
                  <Text style={type === 'th' ? styles.heading : styles.data}>{val}</Text>
                </View>
              ))}
            </View>
          ))}
        </View>
      )}
      {pointList?.map((point) => (
        <View key={point} style={styles.point}>
          <Text style={styles.bullet}>•</Text>
          <Text style={styles.pointText}>{point}</Text>
        </View>
      ))}
    </View>
  );
}

const rule = StyleSheet.hairlineWidth;
const styles = createStyles({
  page: { paddingHorizontal: 20, paddingTop: 20 },
  section: { marginBottom: 28 },
  title: { fontSize: 16, lineHeight: 24, fontWeight: 'bold', color: colors.ink },
  tip: { marginTop: 4, fontSize: 13, lineHeight: 20, color: colors.quiet },
  table: {
    marginTop: 12,
    borderTopWidth: rule,
    borderLeftWidth: rule,
    borderColor: colors.line,
  },
  row: { flexDirection: 'row' },
  cell: {
    width: '50%',
    paddingVertical: 10,
    paddingHorizontal: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRightWidth: rule,
    borderBottomWidth: rule,
    borderColor: colors.line,
  },
  headingCell: { backgroundColor: colors.ground },
  heading: { fontSize: 14, lineHeight: 20, color: colors.ink, textAlign: 'center' },
  data: { fontSize: 13, lineHeight: 20, color: colors.text, textAlign: 'center' },
  point: { marginTop: 8, flexDirection: 'row' },
  bullet: { width: 12, fontSize: 10, lineHeight: 20, color: colors.quiet },
  pointText: { flex: 1, fontSize: 13, lineHeight: 20, color: colors.text },
  questions: { marginTop: 4, marginBottom: 24 },
  homeIndicator: { height: 34, backgroundColor: '#fff' },
});
