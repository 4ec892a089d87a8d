import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { padDigits, pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { Chip } from '@/kit/buttons/Chip';
import { OutlinedButton } from '@/kit/buttons/OutlinedButton';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import type { SyllabusStudentGroup } from '@/model/studentGroups/syllabusStudentGroups';

interface CardActions {
  navigateToStudentGroupSyllabusFeed: () => void;
  navigateToStudentGroupContent: () => void;
  navigateToCurrentChapter: () => void;
  navigateToStudentGroupVideoConference: () => void;
}

interface CardContentProps extends CardActions {
  syllabusStudentGroup: Pick<SyllabusStudentGroup, 'currentChapter' | 'feedNewsCountForStudents'>;
  isStudent: boolean;
  showVideoConferences: boolean;
}

/** What is new in a class, and the buttons that open it. */
export function CardContent({
  syllabusStudentGroup: { currentChapter, feedNewsCountForStudents: news },
  isStudent,
  showVideoConferences,
  ...actions
}: CardContentProps) {
  const hasLargeLetters = useHasLargeLetters();
  return (
    <View style={styles.content}>
      <View>
        {isStudent && (
          <ClickableReportSpan
            icon="email"
            title="Mural"
            text={news === 0 ? '- Nada novo por aqui :)' : undefined}
            onPress={actions.navigateToStudentGroupSyllabusFeed}
          >
            {!!news && (
              <Chip backgroundColor={colors.GREEN} width="auto">
                <Text style={styles.news}>{`${news} ${pluralize(news, 'novo', 'novos')}`}</Text>
              </Chip>
            )}
          </ClickableReportSpan>
        )}
        {currentChapter && (
          <ClickableReportSpan
            icon="book-open"
            title="Conteúdo"
            text={`- Cap. ${padDigits(currentChapter.chapterPosition, 2)} iniciado`}
            onPress={actions.navigateToCurrentChapter}
          />
        )}
        {showVideoConferences && (
          <ClickableReportSpan
            icon="google-hangouts"
            title="Sala do Meet"
            text="- Acessar"
            onPress={actions.navigateToStudentGroupVideoConference}
          />
        )}
      </View>
      <View style={[styles.footer, hasLargeLetters && styles.stacked]}>
        <FooterButton icon="email" label="Mural" onPress={actions.navigateToStudentGroupSyllabusFeed} />
        <FooterButton icon="book-open" label="Conteúdo" onPress={actions.navigateToStudentGroupContent} />
      </View>
    </View>
  );
}

interface RowProps {
  icon: GlyphName<'MaterialCommunityIcons'>;
  title: string;
  text?: string;
  onPress: () => void;
  children?: ReactNode;
}

const ClickableReportSpan = ({ icon, title, text, onPress, children }: RowProps) => (
  <NativeTouchable hasNeighbours onPress={onPress}>
    <View style={styles.row}>
      <MaterialCommunityIcons name={icon} size={16} color={colors.NEUTRAL_XDARK} />
      <Text style={styles.title}>{title}</Text>
      {!!text && (
        <Text numberOfLines={1} style={styles.text}>
          {text}
        </Text>
      )}
      {children}
    </View>
  </NativeTouchable>
);

/** The slot takes half of the row. On iOS a button lies in a box of its own, which would not do that. */
const FooterButton = ({ icon, label, onPress }: Pick<RowProps, 'icon' | 'onPress'> & { label: string }) => (
  <View style={styles.slot}>
    <OutlinedButton
      height={30}
      icon={<MaterialCommunityIcons name={icon} size={14} />}
      label={label}
      onPress={onPress}
      width="100%"
    />
  </View>
);

const styles = styleSheet.create({
  content: { flex: 1, gap: 16, justifyContent: 'space-between', marginTop: 8 },
  row: { alignItems: 'center', flexDirection: 'row', gap: 8, minHeight: 32 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 14 },
  text: { color: colors.NEUTRAL_XDARK, flex: 1, fontFamily: 'Lato-Regular', fontSize: 14 },
  news: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 12 },
  footer: { alignSelf: 'flex-end', flexDirection: 'row', gap: 8, minWidth: 240, width: '70%' },
  stacked: { flexDirection: 'column', height: 30 * 2 + 8 },
  slot: { flex: 1 },
});
