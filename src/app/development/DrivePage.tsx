/*
 * Shows the Google Drive answer field twice over one list of attachments, once editable and once
 * read-only, with the store's notification text below. Incoming links are dispatched to the page's
 * own store through finish, and Files reads that store through the Provider.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { applyMiddleware, createStore } from 'redux';
import { finish } from '@/actions/googleDrive/googleSignIn';
import { OrientationProvider } from '@/kit/contexts/OrientationContext';
import { SafeAreaView } from '@/kit/layout/SafeAreaView';
import type { Attachment } from '@/model/records/attachment';
import { onLink } from '@/platform/links';
import { appReducer } from '@/store/appReducer';
import type { AppStore } from '@/store/configureStore';
import { createDeferredActions } from '@/store/deferredActions';
import { useAppSelector } from '@/store/hooks';
import { GoogleDriveAnswer } from '@/ui/drive/GoogleDriveAnswer';
import { StyledText } from './Piece';

/**
 * Created once when the module loads, so its state outlives the page being closed and opened
 * again. The middleware stands before appReducer and sees whatever finish(address) produces.
 */
const store = createStore(appReducer, applyMiddleware(createDeferredActions())) as AppStore;

/** An answer with files of Google Drive. The local school (`school/`) answers in place of Google. */
export function DrivePage() {
  // What onLink returns becomes the effect's cleanup, and the empty dependency list subscribes
  // once per mount. DrivePage sits above the Provider, so it dispatches on the store directly.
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

/**
 * Kept apart from DrivePage because useAppSelector must run below the Provider.
 */
function Files() {
  // A change in the editable field comes back through this state and reaches both fields.
  const [attachments, setAttachments] = useState<readonly Attachment[]>([]);
  const notice = useAppSelector((state) => state.notification?.message);
  return (
    <View style={{ gap: 24, padding: 16 }}>
      <GoogleDriveAnswer initialAttachments={attachments} onAttachmentsChange={setAttachments} />
      <GoogleDriveAnswer initialAttachments={attachments} onAttachmentsChange={setAttachments} isReadOnly />
      <StyledText testID="notice">{notice}</StyledText>
    </View>
  );
}
