import { useEffect } from 'react';
import { Text, type TextProps } from 'react-native';
import { feedbackState } from '#/framework/feedbackState';
import { readAloud } from '#/platform/screenReader';

interface Props extends TextProps {
  children?: string;
}

/** Says what went wrong. Screen readers read it out as soon as it appears. */
export const AlertText = ({ children, ...props }: Props) => {
  useEffect(() => {
    // A toast may say the same, and is read out, too.
    if (children !== feedbackState.shown?.title) readAloud(children);
  }, [children]);
  return (
    <Text role="alert" {...props}>
      {children}
    </Text>
  );
};
