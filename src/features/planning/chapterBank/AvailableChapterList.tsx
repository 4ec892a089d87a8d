import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ReactElement, type ReactNode, useCallback } from 'react';
import { FlatList, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { idExtractor } from '@/common/utils';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { LiveText } from '@/kit/feedback/LiveText';
import { Spinner } from '@/kit/feedback/Spinner';
import { SearchField } from '@/kit/forms/SearchField';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';
import { KeyboardRoom } from '@/kit/typing/KeyboardRoom';
import type { ListedChapter } from './bankChapters';

interface AvailableChapterListProps {
  /** Null while a search waits until the chapters are indexed. */
  chapters: readonly ListedChapter[] | null;
  textForSearch: string;
  renderCard(chapter: ListedChapter): ReactElement;
  onChangeTextSearch(text: string): void;
  onClose(): void;
  /** The sheet that asks into which period a chapter goes. */
  children: ReactNode;
}

export function AvailableChapterList(props: AvailableChapterListProps) {
  const { chapters, textForSearch, renderCard } = props;
  const renderItem = useCallback(({ item }: { item: ListedChapter }) => renderCard(item), [renderCard]);
  return (
    <KeyboardRoom style={styles.screen}>
      <ToolbarHeader
        align="flex-start"
        extraStyle={styles.header}
        leftIcon={<CloseButton color={colors.NEUTRAL_DARK} onPress={props.onClose} testID="bank-close" />}
      >
        <Text accessibilityRole="header" style={styles.heading}>
          Banco de capítulos
        </Text>
      </ToolbarHeader>
      <SearchField
        onChange={props.onChangeTextSearch}
        placeholder="Digite o nome do capítulo ou conteúdo que deseja buscar..."
        text={textForSearch}
      />
      {!chapters && <Spinner style={styles.screen} />}
      {chapters?.length === 0 && !!textForSearch && (
        <View style={styles.nothing}>
          <MaterialCommunityIcons color={colors.NEUTRAL_LIGHT} name="emoticon-neutral" size={60} />
          <LiveText style={styles.nothingText}>Nenhum capítulo com esse nome</LiveText>
        </View>
      )}
      {chapters && (chapters.length > 0 || !textForSearch) && (
        <FlatList
          contentContainerStyle={styles.list}
          data={chapters}
          keyboardShouldPersistTaps="handled"
          keyExtractor={idExtractor}
          renderItem={renderItem}
          showsVerticalScrollIndicator={false}
        />
      )}
      {props.children}
    </KeyboardRoom>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  header: { alignItems: 'center' },
  heading: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 17 },
  list: { paddingHorizontal: 16 },
  nothing: { alignItems: 'center', flex: 1, gap: 8, justifyContent: 'center', padding: 16 },
  nothingText: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
});
