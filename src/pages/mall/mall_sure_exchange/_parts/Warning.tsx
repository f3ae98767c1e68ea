import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { Box, DialogButtons } from '#/kit/Box';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';

interface Props {
  title?: string;
  lines: (string | undefined)[];
  onLeave: () => void;
}

/** Explains why the gift isn't available. The only button leaves the page. */
export const Warning = observer(({ title, lines, onLeave }: Props) => {
  const { mall_sure_go_back } = useLang('mall');
  return (
    <Box name={title} role="alertdialog" onClose={onLeave}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      {lines.map((line) => (
        <Text key={line} style={styles.line}>
          {line}
        </Text>
      ))}
      <DialogButtons choices={[{ text: mall_sure_go_back, onPress: onLeave }]} />
    </Box>
  );
});

const styles = createStyles({
  title: { ...type.heading, marginBottom: 8, textAlign: 'center' },
  line: { ...type.text, textAlign: 'center' },
});
