import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ActivityIndicator } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { seckillTexts } from '#/texts/seckill';
import { rest } from '#/utils/asyncUtil';

/** Milliseconds between a response and the next refresh. */
const pause = 1000;

/** Floating button that refreshes the page, because flash sales change within seconds. */
export const RefreshPoint = observer(
  ({ refreshAction }: { refreshAction: () => Promise<unknown> }) => {
    const [isLoading, setIsLoading] = useState(false);
    const refresh = async () => {
      if (isLoading) return;
      setIsLoading(true);
      await refreshAction();
      await rest(pause);
      setIsLoading(false);
    };
    return (
      <Tappable
        aria-label={seckillTexts.refresh}
        aria-busy={isLoading}
        style={styles.point}
        onPress={() => void refresh()}
      >
        {isLoading ? (
          <ActivityIndicator size="small" color={colors.gold} />
        ) : (
          <Icon src="/img/common/refresh.png" style={styles.icon} />
        )}
      </Tappable>
    );
  },
);

const styles = createStyles({
  point: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
    boxShadow: '0 2px 8px rgba(52, 40, 24, 0.16)',
  },
  icon: { width: 24, height: 24 },
});
