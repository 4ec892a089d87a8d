import { type ReactNode, useState } from 'react';
import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CheckBox } from '@/kit/forms/CheckBox';
import { SelectAllCheckbox } from '@/kit/forms/SelectAllCheckbox';
import type { StudentGroup } from '@/model/records/studentGroup';

export type StudentGroupItem = Pick<StudentGroup, 'id' | 'name' | 'schoolUnit'>;

/** What a list of classes needs to be chosen as a whole. */
export interface SelectAll {
  checkedStudentGroups?: Readonly<Partial<Record<string, { checked: boolean }>>>;
  onSelectAllStudentGroupsCallback: (ids: string[], checked: boolean) => void;
  onSelectOneStudentGroupCallback: (id: string, checked: boolean) => void;
}

const getCheckedIds = (ids: string[], checked: SelectAll['checkedStudentGroups']) =>
  ids.filter((id) => checked?.[id]?.checked);

interface SectionSelectAllProps<Item extends StudentGroupItem> {
  selectAll: SelectAll;
  studentGroups: readonly Item[];
  renderStudentGroupItem: (group: Item, isForSelectAll: true) => ReactNode;
  accessibilityLabel: string;
}

export function SectionSelectAll<Item extends StudentGroupItem>({
  selectAll: { checkedStudentGroups, onSelectAllStudentGroupsCallback, onSelectOneStudentGroupCallback },
  studentGroups,
  renderStudentGroupItem,
  accessibilityLabel,
}: SectionSelectAllProps<Item>) {
  const [chosenIds, setChosenIds] = useState<string[]>([]);
  const ids = studentGroups.map(({ id }) => id);
  return (
    <SelectAllCheckbox
      accessibilityLabel={accessibilityLabel}
      onChangeCallback={onSelectOneStudentGroupCallback}
      onSelectAllCallback={onSelectAllStudentGroupsCallback}
      options={studentGroups.map((group) => ({
        component: renderStudentGroupItem(group, true),
        id: group.id,
        title: group.name,
      }))}
      selectedOptionsIds={checkedStudentGroups ? getCheckedIds(ids, checkedStudentGroups) : chosenIds}
      setSelectedOptionsIds={setChosenIds}
    />
  );
}

/** One check box for all classes outside the current class's school unit. */
export function UnitsSelectAll({ selectAll, ids }: { selectAll: SelectAll; ids: string[] }) {
  const count = getCheckedIds(ids, selectAll.checkedStudentGroups).length;
  const isAll = count === ids.length;
  return (
    <CheckBox
      accessibilityLabel="Selecionar Todas as turmas das outras unidades"
      checked={isAll}
      containerStyles={styles.row}
      iconStyles={{ color: count > 0 ? colors.BUTTON_BLUE_MEDIUM : colors.NEUTRAL_XDARK }}
      onPress={() => selectAll.onSelectAllStudentGroupsCallback(ids, !isAll)}
      partiallyChecked={count > 0 && !isAll}
      testID="checkbox-select-all-units"
    >
      <Text style={styles.label}>Selecionar todas</Text>
    </CheckBox>
  );
}

const styles = styleSheet.create({
  row: { justifyContent: 'flex-start', marginBottom: 14, marginTop: 40 },
  label: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
});
