import { View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { AskAgain } from '#/kit/AskAgain';
import { Foot } from '#/kit/Foot';
import { Bar, GoodsBars } from '#/kit/SkeletonBars';
import { Card } from './Card';

/** Placeholder for the checkout while the prices load. `AskAgain` offers a retry after a while. */
export const Skeleton = ({ retry }: { retry?: () => void }) => (
  <View aria-busy style={styles.page}>
    <View style={styles.content}>
      <Card>
        <View style={styles.lines}>
          <Bar width={319} height={36} />
          <Bar width={200} height={26} />
          <Bar width={260} />
        </View>
      </Card>
      <Card>
        <View style={styles.lines}>
          <Bar width={100} />
          <GoodsBars />
          <GoodsBars />
          <Bar width={150} height={20} />
          <Bar width={150} height={20} />
        </View>
      </Card>
      {retry && (
        <View style={styles.retry}>
          <AskAgain retry={retry} />
        </View>
      )}
    </View>
    <Foot>
      <Bar width={120} height={50} />
    </Foot>
  </View>
);

const styles = createStyles({
  page: { flex: 1, backgroundColor: colors.ground },
  content: { flex: 1 },
  retry: { padding: 24, gap: 12 },
  lines: { gap: 12, paddingVertical: 8 },
});
