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

/** A text that stands by itself. Screen readers don't take one that is pressed as a whole for a link. */
export const TextBlock = (props: TextBlockProps) => <Text accessibilityRole="text" suppressHighlighting {...props} />;

export interface TextRunProps {
  style: StyleProp<TextStyle>;
  /** Makes it a link. */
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
