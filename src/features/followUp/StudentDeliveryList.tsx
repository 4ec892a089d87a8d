/*
 * Shows the students of a class as cards, below a header that names the order and opens a sheet to
 * change it. The order belongs to the caller: the sheet reports a key, the matching ordering is
 * handed up, and the cards are sorted again once it comes back as a prop. The one thing kept here
 * is whether the sheet is open.
 */
import { orderBy } from 'es-toolkit';
import { useMemo, useState } from 'react';
import { FlatList } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { getListRefreshProps } from '@/kit/lists/getListRefreshProps';
import {
  getStudentDeliveredActivityCount,
  getStudentFinishedActivityCount,
  getStudentUnFinishedActivityCount,
  type StudentWithDeliveries,
} from '@/model/students/deliveries';
import { availableStudentOrderings } from '@/model/students/studentOrderings';
import { CardGap } from './CardGap';
import { ListOptionsHeader } from './ListOptionsHeader';
import { ListOptionsModal } from './ListOptionsModal';
import { StudentHomeworkDeliveryCard } from './StudentHomeworkDeliveryCard';

/**
 * One entry of the available list, so it carries the sort functions and their directions as well
 * as the key and label that the sheet needs.
 */
type StudentOrdering = (typeof availableStudentOrderings)[number];

interface StudentDeliveryListProps {
  students: readonly StudentWithDeliveries[];
  ordering: StudentOrdering;
  onSelectOrdering(ordering: StudentOrdering): void;
  onSelectStudent(membershipId: string): void;
  isRefreshing: boolean;
  onRefresh(): void;
}

/** The students of a class with what they delivered in the last 60 days. */
export function StudentDeliveryList({
  students,
  ordering,
  onSelectOrdering,
  onSelectStudent,
  isRefreshing,
  onRefresh,
}: StudentDeliveryListProps) {
  // This is the plain setter in spite of its name: openSheet(false) closes the sheet.
  const [isSheetOpen, openSheet] = useState(false);
  // orderBy returns a new array and leaves the prop as it was. Each iteratee goes with the
  // direction at the same index; the first decides and the later ones break ties. Opening or
  // closing the sheet renders again without sorting again, as long as the caller passes the same
  // students and ordering.
  const ordered = useMemo(() => orderBy(students, ordering.iteratees, ordering.iterateeOrders), [students, ordering]);
  return (
    <>
      <FlatList
        contentContainerStyle={styles.list}
        data={ordered}
        ItemSeparatorComponent={CardGap}
        keyExtractor={({ membershipId }) => membershipId}
        ListHeaderComponent={
          <ListOptionsHeader
            onButtonPress={() => openSheet(true)}
            selectedOptionLabels={[ordering.label]}
            title="Entregas nos últimos 60 dias"
          />
        }
        renderItem={({ item: student }) => (
          <StudentHomeworkDeliveryCard
            deliveredActivityCount={getStudentDeliveredActivityCount(student)}
            finishedActivityCount={getStudentFinishedActivityCount(student)}
            name={student.name}
            onPress={() => onSelectStudent(student.membershipId)}
            profilePictureURI={student.profilePictureURI}
            unfinishedActivitiesCount={getStudentUnFinishedActivityCount(student)}
          />
        )}
        {...getListRefreshProps({ onRefresh, refreshing: isRefreshing })}
      />
      <ListOptionsModal
        availableOrderings={availableStudentOrderings}
        initiallySelectedOrderingKey={ordering.key}
        onHide={() => openSheet(false)}
        onOptionsSelection={(orderingKey) => {
          // The sheet knows just keys, while the caller needs the whole ordering. A null key or
          // one without a match finds nothing, and the order stays as it is. The filter key is
          // ignored, since this sheet is given no filters.
          const chosen = availableStudentOrderings.find(({ key }) => key === orderingKey);
          if (chosen) onSelectOrdering(chosen);
        }}
        visible={isSheetOpen}
      />
    </>
  );
}

/**
 * Used for the content of the list and not for its frame, so the padding scrolls along with the
 * cards.
 */
const styles = styleSheet.create({ list: { padding: 16 } });
