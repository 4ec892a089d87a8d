import { Fragment, type ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/colors';
import { styleSheet } from '@/common/styleSheet';
import type { StudentGroup } from '@/model/records/studentGroup';
import { getSchoolUnitsFromStudentGroups } from '@/model/studentGroups/studentGroupUtils';
import { CollapsibleHeaderContainer } from '../lists/CollapsibleHeaderContainer';

export type StudentGroupItem = Pick<StudentGroup, 'id' | 'name' | 'schoolUnit'>;

type SectionProps<Item extends StudentGroupItem> = {
  studentGroups: readonly Item[];
  renderStudentGroupItem: (group: Item) => ReactNode;
};

export type StudentGroupSectionsProps<Item extends StudentGroupItem> = SectionProps<Item> & {
  currentStudentGroup?: Item | null;
  collapsibleSectionTitle?: string;
  collapsibleSectionSubtitle?: string;
  showOnlyCurrentSchoolUnitSection?: boolean;
  /** The person's classes come from several school units. */
  isSchoolChain: boolean;
};

/** The current class, the others of its school unit, and folded those of other units. */
export function StudentGroupSections<Item extends StudentGroupItem>({
  studentGroups,
  renderStudentGroupItem,
  currentStudentGroup: current,
  collapsibleSectionTitle = '',
  collapsibleSectionSubtitle,
  showOnlyCurrentSchoolUnitSection = false,
  isSchoolChain,
}: StudentGroupSectionsProps<Item>) {
  const section = { renderStudentGroupItem };
  if (!isSchoolChain && !current) return <Section {...section} studentGroups={studentGroups} />;
  if (!current?.schoolUnit && isSchoolChain) return <SchoolUnitSections {...section} studentGroups={studentGroups} />;
  if (!current) return null;

  const isNear = (group: Item) => !isSchoolChain || group.schoolUnit === current.schoolUnit;
  const others = studentGroups.filter((group) => isNear(group) && group.id !== current.id);
  const far = studentGroups.filter((group) => !isNear(group));
  return (
    <>
      <Section
        {...section}
        title={isSchoolChain ? `Turma atual - ${current.schoolUnit}` : 'Turma atual'}
        studentGroups={[current]}
      />
      {others.length > 0 && (
        <Section
          {...section}
          title={isSchoolChain ? 'Outras turmas da unidade' : 'Outras turmas'}
          studentGroups={others}
        />
      )}
      {!showOnlyCurrentSchoolUnitSection && far.length > 1 && (
        <View style={styles.otherUnits}>
          <CollapsibleHeaderContainer title={collapsibleSectionTitle} initiallyCollapsed>
            {!!collapsibleSectionSubtitle && <Text style={styles.subtitle}>{collapsibleSectionSubtitle}</Text>}
            <SchoolUnitSections {...section} studentGroups={far} />
          </CollapsibleHeaderContainer>
        </View>
      )}
    </>
  );
}

function SchoolUnitSections<Item extends StudentGroupItem>({
  studentGroups,
  renderStudentGroupItem,
}: SectionProps<Item>) {
  return getSchoolUnitsFromStudentGroups(studentGroups).map((unit) => (
    <Section
      key={unit}
      title={unit ?? undefined}
      studentGroups={studentGroups.filter(({ schoolUnit }) => schoolUnit === unit)}
      renderStudentGroupItem={renderStudentGroupItem}
    />
  ));
}

const Section = <Item extends StudentGroupItem>({
  title,
  studentGroups,
  renderStudentGroupItem,
}: SectionProps<Item> & { title?: string }) => (
  <View>
    {!!title && <Text style={styles.title}>{title}</Text>}
    <View style={styles.items}>
      {studentGroups.map((group) => (
        <Fragment key={group.id}>{renderStudentGroupItem(group)}</Fragment>
      ))}
    </View>
  </View>
);

const styles = styleSheet.create({
  otherUnits: { marginTop: 40 },
  subtitle: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 16, lineHeight: 24, marginTop: 10 },
  title: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Bold',
    fontSize: 14,
    lineHeight: 19,
    marginBottom: 5,
    marginTop: 30,
    textAlign: 'left',
  },
  items: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-start' },
});
