import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { Provider } from 'react-redux';
import { applyMiddleware, createStore } from 'redux';
import type { DriveFile } from '@/actions/googleDrive/driveFiles';
import { finish } from '@/actions/googleDrive/googleSignIn';
import { onLink } from '@/platform/links';
import { appReducer } from '@/store/appReducer';
import type { AppStore } from '@/store/configureStore';
import { createDeferredActions } from '@/store/deferredActions';
import { useAppSelector } from '@/store/hooks';
import { ChipButton } from '@/ui/buttons/ChipButton';
import { OrientationProvider } from '@/ui/contexts/OrientationContext';
import { GDriveFilePickerContainer } from '@/ui/drive/GDriveFilePickerContainer';
import { SafeAreaView } from '@/ui/layout/SafeAreaView';
import { StyledText } from './Piece';

const store = createStore(appReducer, applyMiddleware(createDeferredActions())) as AppStore;

/** Files of Google Drive, with the school in Google's place. */
export function DrivePage() {
  useEffect(() => onLink((address) => void store.dispatch(finish(address))), []);
  return (
    <Provider store={store as never}>
      <OrientationProvider>
        <SafeAreaView style={{ flex: 1 }}>
          <Files />
        </SafeAreaView>
      </OrientationProvider>
    </Provider>
  );
}

function Files() {
  const [isOpen, setOpen] = useState(false);
  const [files, setFiles] = useState<readonly DriveFile[]>([]);
  const notice = useAppSelector((state) => state.notification?.message);
  return (
    <View style={{ gap: 12, padding: 16 }}>
      <ChipButton label="Escolher arquivos" onPress={() => setOpen(true)} />
      {files.map(({ id, name }) => (
        <StyledText key={id} testID="file">
          {name}
        </StyledText>
      ))}
      <Text testID="notice">{notice}</Text>
      {isOpen && <GDriveFilePickerContainer onPickFiles={setFiles} onClose={() => setOpen(false)} />}
    </View>
  );
}
