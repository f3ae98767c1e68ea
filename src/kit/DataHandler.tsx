import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { ApiResponse } from '#/api/client';
import { createStyles } from '#/framework/units';
import { AskAgain } from './AskAgain';

interface Props extends Pick<ApiResponse, 'code' | 'msg'> {
  loading?: boolean;
  renderSkeleton?: ReactNode;
  onReLoad?: () => void;
  children?: ReactNode;
}

/** Shows the content of a response, its error, or a skeleton while it loads. */
export const DataHandler = observer((props: Props) => {
  const { loading, renderSkeleton, code, msg, onReLoad, children } = props;
  if (loading) return renderSkeleton;
  if (code === 0) return children;
  return (
    <View style={styles.failure} role="alert">
      <AskAgain hasFailed reason={msg} retry={() => onReLoad?.()} />
    </View>
  );
});

const styles = createStyles({
  failure: { alignItems: 'center', gap: 16, padding: 32 },
});
