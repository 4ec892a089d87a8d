import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';

interface SelectAllCheckboxProps {
  options: readonly { id: string; title: string; component: ReactNode }[];
  selectedOptionsIds: readonly string[];
  setSelectedOptionsIds: (ids: string[]) => void;
  onChangeCallback: (id: string, checked: boolean) => void;
  onSelectAllCallback: (ids: string[], checked: boolean) => void;
  accessibilityLabel: string;
}

/** A placeholder, since no screen offers to select all options: it only shows the title of the first one. */
export const SelectAllCheckbox = ({ options }: SelectAllCheckboxProps) => (
  <Text style={styles.title}>{options[0]?.title}</Text>
);

const styles = styleSheet.create({ title: { fontFamily: 'Lato-Regular' } });
