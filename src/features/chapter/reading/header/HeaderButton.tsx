import type { ComponentProps, ReactNode } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

interface HeaderButtonProps extends Pick<ComponentProps<typeof NativeTouchable>, 'disabled' | 'onPress' | 'testID'> {
  label: string;
  children: ReactNode;
}

export const HeaderButton = ({ label, children, ...touch }: HeaderButtonProps) => (
  <NativeTouchable {...touch} accessibilityLabel={label}>
    <View style={styles.button}>{children}</View>
  </NativeTouchable>
);

const styles = styleSheet.create({ button: { alignItems: 'center', flexDirection: 'row', padding: 8 } });
