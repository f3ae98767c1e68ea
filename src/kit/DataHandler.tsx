import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import type { ApiResponse } from '#/api/client';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { useLang } from '#/store/context';
import { Button } from './Button';

interface Props extends Pick<ApiResponse, 'code' | 'msg'> {
  loading?: boolean;
  renderSkeleton?: ReactNode;
  onReLoad?: () => void;
  children?: ReactNode;
}

/** What an answer brings: its content, what went wrong, or a skeleton until it is there. */
export const DataHandler = observer((props: Props) => {
  const { loading, renderSkeleton, code, msg, onReLoad, children } = props;
  const texts = useLang('common');
  if (loading) return renderSkeleton;
  if (code === 0) return children;
  return (
    <View style={styles.failure} role="alert">
      <Text style={styles.text}>{msg}</Text>
      <Button
        kind="second"
        text={texts.common_reload ?? '重新加载'}
        style={styles.button}
        onPress={onReLoad}
      />
    </View>
  );
});

const styles = createStyles({
  failure: { alignItems: 'center', gap: 16, padding: 32 },
  text: { fontSize: 14, lineHeight: 21, color: colors.text, textAlign: 'center' },
  button: { width: 140, height: 40 },
});
