import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { UiFeedback } from '#/adapter/uiFeedback';
import { type ApiResponse, isBusy } from '#/api/client';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { LangStore } from '#/lang/langStore';
import { useLang } from '#/store/context';
import { Button } from './Button';
import { Icon } from './Icon';
import { type } from './type';

interface Props {
  /** The page's latest answer. */
  result?: ApiResponse;
  reFetchData: () => void;
}

const longestWait = 15;

/** Covers a page while its server is busy or can't be reached. The customer may ask again every 15 seconds. */
export const MaintainPage = observer(({ result, reFetchData }: Props) => {
  const texts = useLang('index');
  const [seconds, setSeconds] = useState(longestWait);
  const busy = !!result && isBusy(result.code);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each answer ends the waiting for it
  useEffect(() => UiFeedback.hideLoading(), [result]);

  // As long as the page is seen, whatever comes of a retry: an answer may be late, or the same as before.
  useEffect(() => {
    if (!busy) return;
    const timer = setInterval(() => setSeconds((left) => Math.max(0, left - 1)), 1000);
    return () => clearInterval(timer);
  }, [busy]);

  if (!busy) return null;

  const ready = seconds === 0;
  const retry = () => {
    if (ready) {
      reFetchData();
      void UiFeedback.showToast({ title: texts.common_loading ?? '' });
    }
    setSeconds(longestWait);
  };
  const { desc } = (result.data ?? {}) as { desc?: unknown };

  return (
    <View style={styles.page}>
      <Icon src="/img/common/limit-icon.gif" style={styles.picture} />
      <Text role="alert" style={styles.text}>
        {(typeof desc === 'string' && desc) || texts.maintain_tip_h}
      </Text>
      <Button
        size="medium"
        aria-disabled={!ready}
        text={ready ? texts.maintain_tip_e : LangStore.template(texts.maintain_tip_g, { seconds })}
        style={styles.button}
        onPress={retry}
      />
    </View>
  );
});

const styles = createStyles({
  page: {
    ...StyleSheet.absoluteFill,
    zIndex: layers.obstacle,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 32,
    backgroundColor: '#fff',
  },
  picture: { width: 160, height: 160, resizeMode: 'contain' },
  text: { ...type.text, marginTop: 16, marginBottom: 28, textAlign: 'center' },
  button: { minWidth: 180 },
});
