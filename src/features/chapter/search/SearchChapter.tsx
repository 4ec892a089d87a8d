import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { QRCodeButton } from '@/kit/buttons/iconButtons';
import { LiveText } from '@/kit/feedback/LiveText';
import { Spinner } from '@/kit/feedback/Spinner';
import { SearchField } from '@/kit/forms/SearchField';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';
import { DividerListView } from '@/kit/lists/DividerListView';
import { KeyboardRoom } from '@/kit/typing/KeyboardRoom';
import type { ChapterDescription } from '@/model/records/chapter';
import type { SubjectData } from '@/model/records/syllabus';

export type FoundChapter = Pick<ChapterDescription, 'id' | 'collectionId' | 'published' | 'title' | 'thematicUnit'> & {
  subject: Pick<SubjectData, 'color'>;
};

interface SearchChapterProps {
  textForSearch: string;
  /** The best match first. Null until the search index is ready. */
  found: readonly FoundChapter[] | null;
  onChangeText(text: string): void;
  onChapterPress(chapter: FoundChapter): void;
  onClose(): void;
  onScannerPress(): void;
}

export const SearchChapter = (props: SearchChapterProps) => (
  <KeyboardRoom style={styles.screen}>
    <ToolbarHeader
      align="flex-start"
      extraStyle={styles.header}
      leftIcon={<CloseButton color={colors.NEUTRAL_XDARK} onPress={props.onClose} testID="search-close" />}
      rightIcon={
        <QRCodeButton
          accessibilityLabel="Abrir capítulo por meio de QR Code"
          color={colors.NEUTRAL_XDARK}
          onPress={props.onScannerPress}
          size={18}
        />
      }
    >
      <Text accessibilityRole="header" style={styles.heading}>
        Buscar capítulo
      </Text>
    </ToolbarHeader>
    <SearchField
      autoFocus
      onChange={props.onChangeText}
      placeholder="Digite o nome do capítulo ou conteúdo que deseja buscar..."
      text={props.textForSearch}
    />
    {!!props.textForSearch && <FoundChapters {...props} />}
  </KeyboardRoom>
);

function FoundChapters({ found, onChapterPress }: Pick<SearchChapterProps, 'found' | 'onChapterPress'>) {
  if (!found) return <Spinner style={styles.blank} />;
  if (found.length === 0) {
    return (
      <View style={styles.nothing}>
        <MaterialIcons color={colors.NEUTRAL_DARK} name="sentiment-neutral" size={60} />
        <LiveText style={styles.nothingText}>Nenhum capítulo com esse nome</LiveText>
      </View>
    );
  }
  return (
    <DividerListView
      data={found.map((item) => ({
        item,
        // Two books may hold the same chapter.
        key: `${item.collectionId}/${item.id}`,
        onPress: () => onChapterPress(item),
      }))}
      fixedHeight={false}
      keyboardShouldPersistTaps="handled"
      renderItem={({ subject, thematicUnit, title }) => (
        <View style={styles.chapter} testID="chapter-selected-touchable">
          {thematicUnit && <Text style={[styles.unit, { color: subject.color }]}>{thematicUnit.name}</Text>}
          <Text style={styles.title}>{title}</Text>
        </View>
      )}
      showsVerticalScrollIndicator={false}
    />
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  header: { alignItems: 'center' },
  heading: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 17 },
  nothing: { alignItems: 'center', flex: 1, gap: 8, justifyContent: 'center', padding: 16 },
  nothingText: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
  blank: { backgroundColor: colors.NEUTRAL_LIGHTEST },
  chapter: { flex: 1, gap: 4, paddingVertical: 16 },
  unit: { fontFamily: 'Lato-Italic', fontSize: 14 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
});
