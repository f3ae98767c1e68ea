import { observer } from 'mobx-react-lite';
import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { colors } from '#/config/colors';
import { useLang } from '#/store/context';

export const Spinner = observer((props: ActivityIndicatorProps) => {
  const { common_loading } = useLang('common');
  return <ActivityIndicator aria-label={common_loading} color={colors.gold} {...props} />;
});
