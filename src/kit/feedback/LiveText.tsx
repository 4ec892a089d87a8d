import { Children, isValidElement, type ReactNode, useContext, useEffect, useEffectEvent } from 'react';
import { Text, type TextProps } from 'react-native';
import { speak } from '@/platform/speak';
import { PlaceContext } from '../contexts/PlaceContext';
import { IsOnScreenContext } from '../gates/useReturn';

/** Has screen readers say the text of a live region when it comes or changes, unless another screen or tab hides it. */
export function useSpoken(text: string) {
  const { isOnTop } = useContext(PlaceContext);
  const isOnTab = useContext(IsOnScreenContext);
  const say = useEffectEvent((words: string) => {
    if (isOnTab && isOnTop()) speak(words);
  });
  useEffect(() => {
    if (text) say(text);
  }, [text]);
}

/** All texts in these children, however deep. Icons have none. */
const textOf = (children: ReactNode): string =>
  Children.toArray(children)
    .map((child) => {
      if (isValidElement<{ children?: ReactNode }>(child)) return textOf(child.props.children);
      return typeof child === 'object' ? '' : child;
    })
    .join('');

/** A text that screen readers read aloud when it comes or changes. */
export function LiveText(props: TextProps) {
  useSpoken(textOf(props.children).trim());
  return <Text accessibilityLiveRegion="polite" {...props} />;
}
