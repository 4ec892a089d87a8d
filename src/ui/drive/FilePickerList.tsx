import { FlatList, Image, Text, View } from 'react-native';
import type { DriveFile } from '@/actions/googleDrive/driveFiles';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import siren from '@/img/siren.png';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { GhostButton } from '@/kit/buttons/GhostButton';
import { Spinner } from '@/kit/feedback/Spinner';
import { SearchField } from '@/kit/forms/SearchField';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';
import { FilePickerItem } from './FilePickerItem';
import { SelectionBar } from './SelectionBar';

export interface FileSearch {
  files: readonly DriveFile[];
  isOnline: boolean;
  isLoading: boolean;
  searchText: string;
  onChangeSearchText(text: string): void;
  /** Asks for the next files, if there are any. */
  onEndReached(): void;
  onClose(): void;
}

interface FilePickerListProps extends FileSearch {
  selectedFiles: readonly DriveFile[];
  toggleSelection(file: DriveFile): void;
  onClearSelection(): void;
  confirmSelection(): void;
}

export function FilePickerList(props: FilePickerListProps) {
  const { files, isOnline, isLoading, selectedFiles, toggleSelection, onClearSelection, confirmSelection } = props;
  const selectedIds = new Set(selectedFiles.map(({ id }) => id));
  const count = selectedFiles.length;
  return (
    <View style={styles.sheet} testID="form-drive-picker-modal">
      <ToolbarHeader
        align="flex-start"
        bgColor={colors.TRANSPARENT}
        extraStyle={styles.header}
        leftIcon={<CloseButton accessibilityLabel="Fechar" color={colors.NEUTRAL_XXDARK} onPress={props.onClose} />}
        rightIcon={
          <View style={!isOnline && styles.dimmed}>
            <GhostButton
              label="Adicionar"
              disabled={!isOnline || !count}
              // The second of two quick presses would add the files again.
              minWaitBetweenClicks={1000}
              onPress={confirmSelection}
              testID="list-add-files-button"
            />
          </View>
        }
      >
        <Text style={styles.title}>Selecionar arquivos</Text>
      </ToolbarHeader>
      <View>
        <SearchField
          placeholder="Digite o nome do arquivo"
          text={props.searchText}
          onChange={props.onChangeSearchText}
        />
      </View>
      {files.length ? (
        <FlatList
          data={files}
          extraData={selectedFiles}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => (
            <FilePickerItem file={item} isSelected={selectedIds.has(item.id)} toggleSelection={toggleSelection} />
          )}
          ItemSeparatorComponent={Separator}
          ListFooterComponent={
            <>
              <Separator />
              {isLoading && <Spinner style={styles.more} />}
            </>
          }
          keyboardShouldPersistTaps="handled"
          onEndReached={props.onEndReached}
          onEndReachedThreshold={1.5}
          // Leaves room for the bar below, which would hide the last file.
          style={{ marginBottom: count ? 60 : 15 }}
        />
      ) : (
        <EmptyFilePickerList isLoading={isLoading} />
      )}
      <SelectionBar count={count} onClear={onClearSelection} />
    </View>
  );
}
FilePickerList.displayName = 'FilePickerList';

const Separator = () => <View style={styles.separator} />;

const EmptyFilePickerList = ({ isLoading }: { isLoading: boolean }) =>
  isLoading ? (
    <Spinner style={styles.empty} />
  ) : (
    <View style={styles.empty}>
      <Image source={siren} style={styles.siren} />
      <Text style={styles.text}>Não encontramos arquivos no seu Drive :(</Text>
    </View>
  );

const styles = styleSheet.create({
  sheet: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1, overflow: 'hidden' },
  header: { alignItems: 'center' },
  dimmed: { opacity: 0.4 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18 },
  separator: { backgroundColor: colors.NEUTRAL_MEDIUM, height: 1 },
  more: { backgroundColor: colors.TRANSPARENT, padding: 16 },
  empty: { alignItems: 'center', backgroundColor: colors.TRANSPARENT, flex: 1, justifyContent: 'center', padding: 16 },
  siren: { height: 95, marginBottom: 16, width: 100 },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
});
