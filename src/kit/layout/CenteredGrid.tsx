import { createContext, type ReactNode, useContext } from 'react';
import { type AccessibilityRole, type StyleProp, View, type ViewStyle } from 'react-native';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';

/** How wide the columns are: a screen sets it for all `CenteredGrid`s inside. */
export const Context = createContext<{ contentMaxWidth?: number; paddingHorizontal?: number }>({});

type CenteredGridProps = {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
  onPress?: () => void;
  accessibilityRole?: AccessibilityRole;
  testID?: string;
};

/** A centred column of bounded width: the body of list rows, forms and content pages. */
export function CenteredGrid({ style, children, onPress, accessibilityRole, testID }: CenteredGridProps) {
  const { contentMaxWidth = layoutConstants.CONTENT_WIDTH, paddingHorizontal = 16 } = useContext(Context);
  const grid = (
    <View style={[styles.row, style]} testID={testID}>
      <View style={[styles.column, { flexBasis: contentMaxWidth, paddingHorizontal }]}>{children}</View>
    </View>
  );
  if (!onPress) return grid;
  return (
    <NativeTouchable onPress={onPress} accessibilityRole={accessibilityRole}>
      {grid}
    </NativeTouchable>
  );
}

const styles = styleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center' },
  column: { flexGrow: 0, flexShrink: 1 },
});
