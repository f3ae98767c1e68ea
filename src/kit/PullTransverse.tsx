import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { SwipeRow } from '#/platform/SwipeRow';
import { useLang } from '#/store/context';

interface Props<Value> {
  /** Passed to `onDelete`. */
  uniqueValue: Value;
  onDelete: (uniqueValue: Value) => void;
  /** The row can't be deleted, so it doesn't open. */
  unUse?: boolean;
  children: ReactNode;
}

/** A list row that reveals a delete button when swiped. It closes when its list rerenders. */
export const PullTransverse = observer(<Value,>(props: Props<Value>) => {
  const { uniqueValue, onDelete, unUse = false, children } = props;
  const { common_delete = '' } = useLang('common');
  const [drawn, setDrawn] = useState(props);
  const [isOpen, setIsOpen] = useState(false);
  if (drawn !== props) {
    setDrawn(props);
    setIsOpen(false);
  }
  return (
    <SwipeRow
      open={isOpen}
      onChange={setIsOpen}
      disabled={unUse}
      buttons={[{ text: common_delete, onPress: () => onDelete(uniqueValue) }]}
    >
      {children}
    </SwipeRow>
  );
});
