import type { ReactNode } from 'react';
import {
  Image,
  type ImageSourcePropType,
  Keyboard,
  KeyboardAvoidingView,
  ScrollView,
  StyleSheet,
  TouchableWithoutFeedback,
  View,
} from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import defaultBackground from '@/img/background/backgroundDefaultMobile.png';
import { Platform } from '@/platform/Platform';

type SignOnBackgroundProps = { backgroundImgSrc?: ImageSourcePropType; children?: ReactNode };

/** A picture behind a form. The form scrolls when it has too little room, and a tap beside it closes the keyboard. */
export const SignOnBackground = ({ backgroundImgSrc = defaultBackground, children }: SignOnBackgroundProps) => (
  <KeyboardAvoidingView behavior={Platform.OS === 'ios' ? 'padding' : undefined} style={styles.filled}>
    <ScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
      <TouchableWithoutFeedback accessible={false} onPress={Keyboard.dismiss} testID="background-img">
        <View style={styles.filled}>
          <Image resizeMode="cover" source={backgroundImgSrc} style={styles.picture} />
          {children}
        </View>
      </TouchableWithoutFeedback>
    </ScrollView>
  </KeyboardAvoidingView>
);

const styles = styleSheet.create({
  filled: { flex: 1 },
  content: { flexGrow: 1 },
  picture: { ...StyleSheet.absoluteFill, height: '100%', width: '100%' },
});
