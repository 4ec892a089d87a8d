import { useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { GenericErrorPage } from '@/kit/feedback/GenericErrorPage';
import { OfflineView } from '@/kit/feedback/OfflineView';
import { Header } from '@/kit/headers/Header';
import { SafeModal } from '@/kit/modals/SafeModal';
import { KeyboardRoom } from '@/kit/typing/KeyboardRoom';
import { ReportProblemModalForm } from './ReportProblemModalForm';
import { ReportProblemModalBanner, ReportProblemModalSuccess } from './reportProblemViews';
import type { ReportContentProblemStatus } from './useContentReport';

interface ReportProblemModalProps {
  visible: boolean;
  isOnline: boolean;
  status: ReportContentProblemStatus;
  /** Names what is being reported. */
  errorText: string;
  isSubmitting: boolean;
  onSubmit: (report: string) => void;
  onRetry: () => void;
  onHide: () => void;
}

/** Takes a report of a mistake. The typed text stays until the dialog is closed, also after a failure. */
export function ReportProblemModal({ visible, isOnline, status, errorText, ...props }: ReportProblemModalProps) {
  const [report, setReport] = useState('');
  const scrollView = useRef<ScrollViewInstance>(null);
  const close = () => {
    setReport('');
    props.onHide();
  };
  const isForm = isOnline && status === 'form';
  return (
    <SafeModal visible={visible} animationType="slide" onRequestClose={close}>
      <View style={styles.page}>
        <Header
          align="center"
          bgColor={colors.BACKGROUND_LIGHT_PURPLE}
          rightComponent={
            <CloseButton accessibilityLabel="Fechar" color={colors.NEUTRAL_LIGHTEST} size={18} onPress={close} />
          }
        >
          Reportar
        </Header>
        <KeyboardRoom scrollView={scrollView} style={styles.page}>
          <ScrollView ref={scrollView} contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
            {!isOnline && <OfflineView iconSize={60} />}
            {isOnline && status === 'success' && <ReportProblemModalSuccess />}
            {isOnline && status === 'error' && <GenericErrorPage onRetry={props.onRetry} />}
            {isForm && <ReportProblemModalBanner />}
            {isForm && (
              <ReportProblemModalForm
                errorText={errorText}
                isSubmitting={props.isSubmitting}
                report={report}
                onChange={setReport}
                onSubmit={() => props.onSubmit(report)}
              />
            )}
          </ScrollView>
        </KeyboardRoom>
      </View>
    </SafeModal>
  );
}

const styles = styleSheet.create({
  page: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: { flexGrow: 1 },
});
