import { useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, Text, TextInput, View } from 'react-native';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { OrientationProvider } from '@/kit/contexts/OrientationContext';
import { growingInBrowser } from '@/kit/forms/TextInput';
import { SafeAreaView } from '@/kit/layout/SafeAreaView';
import { BottomModal } from '@/kit/modals/BottomModal';
import { BottomModalFooter } from '@/kit/modals/BottomModalFooter';
import { KeyboardRoom } from '@/kit/typing/KeyboardRoom';
import { useTypedText } from '@/kit/typing/useTypedText';
import { appReducer } from '@/store/appReducer';

const store = createStore(appReducer);
const paragraph = 'A água evapora dos rios e dos mares, forma as nuvens e volta como chuva. '.repeat(4);

/**
 * Fields in a long page, in its footer and in a sheet. In the browser's console, `device.keyboard(336)` shows a
 * keyboard 336 points high.
 */
export function TypingPage() {
  const scrollView = useRef<ScrollViewInstance>(null);
  const [isSheetOpen, setSheetOpen] = useState(false);
  return (
    <Provider store={store}>
      <OrientationProvider>
        <SafeAreaView style={styles.filled}>
          <KeyboardRoom scrollView={scrollView} style={styles.filled}>
            <ScrollView
              ref={scrollView}
              style={styles.filled}
              keyboardShouldPersistTaps="handled"
              contentContainerStyle={styles.page}
            >
              <ChipButton label="Abrir a folha" type="BORDERED" onPress={() => setSheetOpen(true)} />
              <Text style={styles.text}>{paragraph.repeat(6)}</Text>
              <Field name="página" />
              <Text style={styles.text}>{paragraph.repeat(6)}</Text>
            </ScrollView>
            <Field name="rodapé" />
          </KeyboardRoom>
          <BottomModal visible={isSheetOpen} keyboardAware onDismissRequest={() => setSheetOpen(false)}>
            <Field name="folha" />
            <BottomModalFooter>
              <ChipButton label="Fechar a folha" type="TEXT_ONLY" onPress={() => setSheetOpen(false)} />
            </BottomModalFooter>
          </BottomModal>
        </SafeAreaView>
      </OrientationProvider>
    </Provider>
  );
}

/** Like the field of a question: a plain text until it is pressed. */
function Field({ name }: { name: string }) {
  const [storedText, setStoredText] = useState<string | null>(null);
  const typed = useTypedText({ place: name, storedText, onStore: setStoredText });
  return (
    <View {...typed.area} style={styles.field} testID={`area-${name}`}>
      {typed.isEditing ? (
        <TextInput
          {...typed.input}
          multiline
          accessibilityLabel={`Resposta: ${name}`}
          style={[styles.text, styles.input]}
          testID={`input-${name}`}
        />
      ) : (
        <Text numberOfLines={3} style={styles.text} onPress={typed.start}>
          {typed.text || `Escreva sua resposta (${name})...`}
        </Text>
      )}
      <ChipButton label={typed.isEditing ? `OK: ${name}` : `Editar: ${name}`} type="TEXT_ONLY" onPress={typed.toggle} />
    </View>
  );
}

const styles = styleSheet.create({
  filled: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  page: { padding: 16 },
  field: { borderTopColor: colors.NEUTRAL_LIGHT, borderTopWidth: 1, flexShrink: 1, padding: 16 },
  input: { ...growingInBrowser, flexShrink: 1 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, lineHeight: 25 },
});
