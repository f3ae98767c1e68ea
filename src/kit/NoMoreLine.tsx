import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { useLang } from '#/store/context';
import { type } from './type';

export const NoMoreLine = observer(({ text }: { text?: string }) => {
  const { common_no_more } = useLang('common');
  return <Text style={styles.line}>- {text ?? common_no_more} -</Text>;
});

const styles = createStyles({
  line: {
    ...type.note,
    paddingTop: 14,
    paddingBottom: 50,
    textAlign: 'center',
  },
});
