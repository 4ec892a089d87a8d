import { Children, type ReactNode } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';

interface RoundedBoxProps {
  /** A header, and perhaps a button for the other end of the row. */
  title?: ReactNode;
  /** Of the background. */
  color?: string;
  children?: ReactNode;
}

/** A coloured frame around a solution or an answer. */
export const RoundedBoxWithTitle = ({ title, color, children }: RoundedBoxProps) => (
  <View style={[styles.box, { backgroundColor: color }]}>
    {title && <View style={[styles.title, Children.toArray(children).length > 0 && styles.apart]}>{title}</View>}
    {children}
  </View>
);

const styles = styleSheet.create({
  box: { borderRadius: 6, padding: 16, android: { borderRadius: 0 } },
  title: { alignItems: 'center', flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
  apart: { marginBottom: 16 },
});
