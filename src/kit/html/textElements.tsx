import type { ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle, View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import type { Placed } from '../lists/findInScrollView';

export interface TextBlockProps {
  ref?(view: Placed | null): void;
  style: StyleProp<TextStyle>[];
  numberOfLines?: number;
  onPress?(): void;
  onLongPress?(): void;
  children: ReactNode;
}

/** A text that stands by itself. Without the role, screen readers would call it a link if it can be pressed. */
export const TextBlock = (props: TextBlockProps) => <Text accessibilityRole="text" suppressHighlighting {...props} />;

export interface TextRunProps {
  style: StyleProp<TextStyle>;
  /** Makes the piece a link. */
  onPress?(): void;
  children: ReactNode;
}

/** A piece of a text. */
export const TextRun = (props: TextRunProps) => <Text accessibilityRole={props.onPress && 'link'} {...props} />;

/** Stands above or below the line, by its style's `top`. */
export const ShiftedRun = (props: TextRunProps) => (
  <View style={styles.shifted}>
    <TextRun {...props} />
  </View>
);

const styles = styleSheet.create({ shifted: { alignItems: 'flex-start', flexDirection: 'row' } });
