import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { SwipeRow } from '#/platform/SwipeRow';
import { useLang } from '#/store/context';

interface Props<Value> {
  /** What `onDelete` is told. */
  uniqueValue: Value;
  onDelete: (uniqueValue: Value) => void;
  /** There is nothing to delete here: the row stays closed. */
  unUse?: boolean;
  children: ReactNode;
}

/** A row of a list with a delete button behind its right edge. It closes when its list draws it anew. */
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
