import { type ReactNode, useState } from 'react';
import { AnimatedTabPane } from './AnimatedTabPane';
import { TabHeader } from './TabHeader';
import { TabPaneGroup } from './TabPaneGroup';

interface Props {
  tabs: { title?: string; pane: ReactNode }[];
  backgroundColor?: string;
}

/** Tabs with their panes. All panes are mounted from the start. */
export function Tabs({ tabs, backgroundColor }: Props) {
  const [current, setCurrent] = useState(0);
  return (
    <>
      <TabHeader current={current} tabList={tabs} onClick={(_, index) => setCurrent(index)} />
      <TabPaneGroup backgroundColor={backgroundColor}>
        {tabs.map(({ pane }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a tab is its place.
          <AnimatedTabPane key={index} index={index} current={current}>
            {pane}
          </AnimatedTabPane>
        ))}
      </TabPaneGroup>
    </>
  );
}
