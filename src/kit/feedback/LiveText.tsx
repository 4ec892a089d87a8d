import { Children, isValidElement, type ReactNode, useEffect } from 'react';
import { Text, type TextProps } from 'react-native';
import { speak } from '@/platform/speak';

/** For a live region: screen readers tell of it when it comes or changes. */
export function useSpoken(text: string) {
  useEffect(() => {
    if (text) speak(text);
  }, [text]);
}

/** With the texts inside it. Icons have none. */
const textOf = (children: ReactNode): string =>
  Children.toArray(children)
    .map((child) => {
      if (isValidElement<{ children?: ReactNode }>(child)) return textOf(child.props.children);
      return typeof child === 'object' ? '' : child;
    })
    .join('');

/** A text that screen readers tell when it comes or changes. */
export function LiveText(props: TextProps) {
  useSpoken(textOf(props.children).trim());
  return <Text accessibilityLiveRegion="polite" {...props} />;
}
