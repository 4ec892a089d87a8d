import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { ReactNode } from 'react';
import { Text, TouchableOpacity, View } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { ChapterTabKey } from '@/model/chapters/chapterTabs';
import { useIsBigScreen } from '../contexts/OrientationContext';
import type { ChapterRow } from './ChapterCard';

export interface ChapterCardActions {
  /** Without a tab the chapter opens at its content. */
  onOpenChapter: (tab?: ChapterTabKey) => void;
  onCreateMaterial?: () => void;
  onCreateHomework?: () => void;
}

/** What distinguishes the lists that draw the card. */
export interface FooterVariant {
  canCreateHomeworkAndExtraContent?: boolean;
  isTeacher?: boolean;
  /** Beside the buttons that create. Who may not create always has the counts. */
  showActivityAndExtraContentCountButtons?: boolean;
  showHomeworksAndExtraContents?: boolean;
  showThematicUnitAndSubject?: boolean;
  footerRightComponent?: ReactNode;
}

const kinds = {
  material: {
    icon: 'inbox',
    tab: 'attachments',
    one: 'Material',
    many: 'Materiais',
    create: { short: 'ADICIONAR', long: 'ADICIONAR MATERIAL' },
  },
  homework: {
    icon: 'calendar-check',
    tab: 'homework',
    one: 'Atividade',
    many: 'Atividades',
    create: { short: 'CRIAR', long: 'CRIAR ATIVIDADE' },
  },
} as const;
type Kind = keyof typeof kinds;

type ChapterFooterProps = ChapterCardActions & FooterVariant & { chapterData: ChapterRow };

export function ChapterFooter({
  chapterData,
  canCreateHomeworkAndExtraContent: canCreate = false,
  isTeacher = false,
  showActivityAndExtraContentCountButtons: hasCounts = false,
  showHomeworksAndExtraContents = true,
  showThematicUnitAndSubject = false,
  footerRightComponent,
  onOpenChapter,
  onCreateMaterial,
  onCreateHomework,
}: ChapterFooterProps) {
  const isBig = useIsBigScreen();
  const counts = { material: chapterData.numberOfExtraContents, homework: chapterData.numberOfActivities };
  const create = { material: onCreateMaterial, homework: onCreateHomework };
  const renderCount = (kind: Kind) => (
    <CountButton
      count={counts[kind]}
      isBold={canCreate && chapterData.isActive && !showThematicUnitAndSubject}
      kind={kind}
      onPress={() => onOpenChapter(kinds[kind].tab)}
      testID={`chapter-card-${chapterData.chapterDescription.id}-${kind}`}
    />
  );
  const renderGroup = (kind: Kind) => (
    <View style={isBig ? styles.row : styles.spread}>
      {hasCounts && renderCount(kind)}
      <FooterCreateButton hasCount={hasCounts} kind={kind} onPress={create[kind]} />
    </View>
  );
  return (
    <View style={[styles.footer, !(chapterData.isActive && isTeacher) && styles.row]}>
      {showHomeworksAndExtraContents &&
        (canCreate ? (
          <View style={isBig ? [styles.row, styles.groups] : styles.lines}>
            {renderGroup('material')}
            {renderGroup('homework')}
          </View>
        ) : (
          <View style={[styles.row, styles.counts]}>
            {renderCount('material')}
            {renderCount('homework')}
          </View>
        ))}
      {footerRightComponent}
    </View>
  );
}

interface CountButtonProps {
  count: number;
  isBold: boolean;
  kind: Kind;
  onPress: () => void;
  testID: string;
}

const CountButton = ({ count, isBold, kind, onPress, testID }: CountButtonProps) => (
  <TouchableOpacity accessibilityRole="button" hitSlop={8} onPress={onPress} style={styles.button} testID={testID}>
    <MaterialCommunityIcons name={kinds[kind].icon} size={18} color={colors.BUTTON_BLUE_MEDIUM} />
    <Text
      style={[styles.count, isBold && styles.bold]}
    >{`${count} ${pluralize(count, kinds[kind].one, kinds[kind].many)}`}</Text>
  </TouchableOpacity>
);

function FooterCreateButton({ hasCount, kind, onPress }: { hasCount: boolean; kind: Kind; onPress?: () => void }) {
  const isBig = useIsBigScreen();
  const { create, icon } = kinds[kind];
  return (
    <TouchableOpacity
      accessibilityLabel={create.long}
      accessibilityRole="button"
      hitSlop={8}
      onPress={onPress}
      style={[styles.button, isBig && hasCount && styles.behindLine]}
    >
      {hasCount ? (
        isBig && <MaterialIcons name="add-circle-outline" size={18} color={colors.BUTTON_BLUE_MEDIUM} />
      ) : (
        <MaterialCommunityIcons name={icon} size={18} color={colors.BUTTON_BLUE_MEDIUM} />
      )}
      <Text style={styles.create}>{isBig ? create.short : create.long}</Text>
    </TouchableOpacity>
  );
}

const styles = styleSheet.create({
  footer: { paddingVertical: 10 },
  row: { alignItems: 'center', flexDirection: 'row' },
  counts: { columnGap: 20, flexWrap: 'wrap', rowGap: 12 },
  groups: { gap: 50 },
  lines: { flexGrow: 1, gap: 16 },
  spread: { alignItems: 'center', flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 8 },
  button: { alignItems: 'center', flexDirection: 'row' },
  behindLine: { borderLeftColor: colors.FADED_WARM_GREY, borderLeftWidth: 1, marginLeft: 9, paddingLeft: 8 },
  count: { color: colors.BUTTON_BLUE_MEDIUM, fontFamily: 'Lato-Regular', fontSize: 14, marginLeft: 6 },
  bold: { fontFamily: 'Lato-Bold' },
  create: { color: colors.BUTTON_BLUE_MEDIUM, fontFamily: 'Lato-Bold', fontSize: 14, marginLeft: 4 },
});
