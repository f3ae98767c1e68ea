import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { colors } from '#/config/colors';
import { TopLayer } from '#/framework/TopLayer';
import { FailedPage } from '#/kit/FailedPage';
import { LangStore } from '#/lang/langStore';

/** Milliseconds to wait for the first texts before reporting a failure. */
const tellAfter = 3000;

/** Covers the app while it has no texts to show, as on a first start without a connection. */
export const MissingTexts = observer(() => {
  const { hasTexts } = LangStore;
  const [state, setState] = useState<'starting' | 'failed' | 'retrying'>('starting');
  const isWaiting = !hasTexts && state !== 'failed';

  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => setState('failed'), tellAfter);
    return () => clearTimeout(timer);
  }, [isWaiting]);

  if (hasTexts || state === 'starting') return null;
  const retry = () => {
    setState('retrying');
    void LangStore.setLang(LangStore.wanted);
  };
  return (
    <TopLayer>
      <View pointerEvents="auto" style={styles.cover}>
        {state === 'failed' ? (
          <FailedPage retry={retry} />
        ) : (
          <ActivityIndicator color={colors.gold} />
        )}
      </View>
    </TopLayer>
  );
});

const styles = StyleSheet.create({
  cover: { flex: 1, justifyContent: 'center', backgroundColor: '#fff' },
});
