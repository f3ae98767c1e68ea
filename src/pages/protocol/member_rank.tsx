import { StyleSheet, Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { getMemberRank } from '#/api/document';
import type { RankSection } from '#/api/records/document';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { type } from '#/kit/type';
import { protocolTexts } from '#/texts/protocol';
import { DocumentPage } from '../DocumentPage';

export default class MemberRankRulePage extends DocumentPage<RankSection[]> {
  protected ask = getMemberRank;
  protected override title = () => protocolTexts.memberRank;

  protected draw(sections: RankSection[]) {
    return (
      <View style={styles.page}>
        {sections.map((section) => (
          <Rank key={section.title} section={section} />
        ))}
        <Button
          kind="second"
          style={styles.questions}
          text={protocolTexts.questions}
          onPress={() => Navigator.to(routes.questionCommon)}
        />
      </View>
    );
  }
}

function Rank({ section: { title, titleTip, dataTable, pointList } }: { section: RankSection }) {
  return (
    <View style={styles.section}>
      {!!title && <Text role="heading" style={styles.title}>{`• ${title}`}</Text>}
      {!!titleTip && <Text style={styles.tip}>{titleTip}</Text>}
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
      {pointList.map((point) => (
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
  title: type.heading,
  tip: { ...type.note, marginTop: 4 },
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
  heading: { ...type.item, textAlign: 'center' },
  data: { ...type.text, textAlign: 'center' },
  point: { marginTop: 8, flexDirection: 'row' },
  bullet: { ...type.text, width: 12 },
  pointText: { ...type.text, flex: 1 },
  questions: { marginTop: 4, marginBottom: 24 },
});
