import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { sortBy } from 'es-toolkit';
import { useMemo } from 'react';
import { Text, View } from 'react-native';
import { lastYear } from '@/common/dateUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { FloatingButtonPositioner } from '@/kit/buttons/FloatingButtonPositioner';
import { GhostButton } from '@/kit/buttons/GhostButton';
import type { ScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import { FlatListWithSVP } from '@/kit/lists/FlatListWithSVP';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import type { TeacherExtraContent } from '@/model/materials/extraContentClasses';
import { TeacherExtraContentCard, type TeacherExtraContentCardProps } from '../TeacherExtraContentCard';

type Ways = 'onAttachmentPress' | 'onExtraContentPress' | 'onOpenStudentReportPress' | 'primaryColor';

interface TeacherAttachmentListProps extends Pick<TeacherExtraContentCardProps, Ways> {
  extraContents: readonly TeacherExtraContent[];
  /** Of the teacher who looks at the list. */
  membershipId: string;
  isOnline: boolean;
  isRefreshing: boolean;
  /** Whether the interval is over, or has not begun. */
  readOnly: boolean;
  scrollableViewProps?: ScrollableViewProps;
  onRefresh(): void;
  onCreateExtraContentPress(): void;
  onEditExtraContentPress(extraContent: TeacherExtraContent): void;
  onDeleteExtraContentPress(extraContent: TeacherExtraContent): void;
  /** Absent where last year has no materials to take up again. */
  onReviewPreviousAttachmentsPress?(): void;
}

export function TeacherAttachmentList(props: TeacherAttachmentListProps) {
  const { extraContents, membershipId, isOnline, isRefreshing, readOnly, primaryColor, scrollableViewProps } = props;
  const { onReviewPreviousAttachmentsPress: review } = props;
  const hasLargeLetters = useHasLargeLetters();
  const newestFirst = useMemo(
    () => sortBy(extraContents, [({ createdAt }) => -Number(createdAt ?? 0)]),
    [extraContents],
  );
  return (
    <View style={styles.tab}>
      <FlatListWithSVP
        contentContainerStyle={[styles.content, !readOnly && styles.roomForButton]}
        data={newestFirst}
        keyExtractor={({ id }) => id}
        ListEmptyComponent={<EmptyList onReview={review} readOnly={readOnly} />}
        ListFooterComponent={review && <ReviewCard onPress={review} />}
        ListHeaderComponent={
          <View style={styles.header}>
            <MaterialCommunityIcons color={primaryColor} name="inbox" size={24} />
            <Text style={styles.title}>Materiais compartilhados</Text>
          </View>
        }
        renderItem={({ item }) => (
          <TeacherExtraContentCard
            disabled={!isOnline}
            extraContent={item}
            isCardReadOnly={readOnly || item.teachersMembershipId !== membershipId}
            onAttachmentPress={props.onAttachmentPress}
            onDeleteExtraContentPress={props.onDeleteExtraContentPress}
            onEditExtraContentPress={props.onEditExtraContentPress}
            onExtraContentPress={props.onExtraContentPress}
            onOpenStudentReportPress={props.onOpenStudentReportPress}
            primaryColor={primaryColor}
          />
        )}
        onRefresh={props.onRefresh}
        refreshing={isRefreshing}
        scrollableViewProps={scrollableViewProps}
      />
      {!readOnly && (
        <FloatingButtonPositioner>
          <ChipButton
            color={primaryColor}
            disabled={!isOnline || isRefreshing}
            icon={<MaterialIcons name="add-circle-outline" />}
            label="Adicionar materiais"
            onPress={() => props.onCreateExtraContentPress()}
            size="LARGE"
            testID="create-attachment-btn"
            uppercase={!hasLargeLetters}
            width={hasLargeLetters ? 'auto' : layoutConstants.SUBMIT_BUTTON_WIDTH}
          />
        </FloatingButtonPositioner>
      )}
    </View>
  );
}

function EmptyList({ onReview, readOnly }: { onReview?(): void; readOnly: boolean }) {
  const text = readOnly
    ? 'Não há arquivos e links compartilhados com as suas turmas'
    : onReview
      ? 'Você ainda não compartilhou materiais'
      : 'Compartilhe arquivos e links com as suas turmas';
  return (
    <View style={styles.empty}>
      <MaterialCommunityIcons color={colors.NEUTRAL_LIGHT} name="inbox" size={84} />
      <Text style={styles.emptyText}>{text}</Text>
      {onReview && (
        <GhostButton
          label={`REVER MATERIAIS DE ${lastYear()}`}
          onPress={onReview}
          testID="reuse-empty-cta"
          width={layoutConstants.SUBMIT_BUTTON_WIDTH}
        />
      )}
    </View>
  );
}

const ReviewCard = ({ onPress }: { onPress(): void }) => (
  <NativeTouchable onPress={onPress}>
    <View style={styles.review}>
      <MaterialCommunityIcons color={colors.NEUTRAL_XDARK} name="folder-search-outline" size={32} />
      <View style={styles.reviewTexts}>
        <Text style={styles.text}>
          Reveja os materiais que você utilizou no ano anterior e reaproveite quando quiser
        </Text>
        <Text style={styles.reviewAction}>{`REVER MATERIAIS DE ${lastYear()}`}</Text>
      </View>
    </View>
  </NativeTouchable>
);

const styles = styleSheet.create({
  tab: { flex: 1 },
  content: { alignSelf: 'center', maxWidth: layoutConstants.CONTENT_WIDTH, padding: 16, width: '100%' },
  roomForButton: { paddingBottom: 86 },
  header: { alignItems: 'center', flexDirection: 'row', gap: 8, marginBottom: 16 },
  title: { color: colors.NEUTRAL_XXDARK, flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 16 },
  empty: { alignItems: 'center', gap: 16, paddingVertical: 24 },
  emptyText: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 15, maxWidth: 280, textAlign: 'center' },
  review: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderColor: colors.NEUTRAL_MEDIUM,
    borderRadius: 8,
    borderWidth: 1,
    flexDirection: 'row',
    gap: 16,
    padding: 16,
  },
  reviewTexts: { flex: 1, gap: 8 },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  reviewAction: { color: colors.BLUE_TWO, fontFamily: 'Lato-Bold', fontSize: 14 },
});
