import type { ReactNode } from 'react';
import { Image, type ImageSourcePropType, Keyboard, StyleSheet, TouchableWithoutFeedback, View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import defaultBackground from '@/img/background/backgroundDefaultMobile.png';
import { FormScroll } from '@/kit/forms/FormScroll';

type SignOnBackgroundProps = { backgroundImgSrc?: ImageSourcePropType; children?: ReactNode };

/**
 * A picture behind a form. The form scrolls when it has too little room, and a tap beside it closes the keyboard.
 * The form lies outside of the touchable: inside it, browsers would close the keyboard with each tap on a field.
 */
export const SignOnBackground = ({ backgroundImgSrc = defaultBackground, children }: SignOnBackgroundProps) => (
  <FormScroll contentContainerStyle={styles.content}>
    <View style={styles.filled}>
      <TouchableWithoutFeedback accessible={false} onPress={Keyboard.dismiss} testID="background-img">
        <View style={StyleSheet.absoluteFill}>
          <Image resizeMode="cover" source={backgroundImgSrc} style={styles.picture} />
        </View>
      </TouchableWithoutFeedback>
      {children}
    </View>
  </FormScroll>
);

const styles = styleSheet.create({
  filled: { flex: 1 },
  content: { flexGrow: 1 },
  picture: { ...StyleSheet.absoluteFill, height: '100%', width: '100%' },
});
