import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { HeaderWithIconAndBottomSeparator } from '@/kit/cards/boxHeaders';
import { wordingLetters } from './Wording';

interface UserAnswerProps {
  answer: string;
  primaryColor: string;
  scale: number;
}

/** What the student wrote, to compare with the solution below. */
export function UserAnswer({ answer, primaryColor, scale }: UserAnswerProps) {
  const styles = sheet.get(scale);
  return (
    <View style={styles.frame}>
      <HeaderWithIconAndBottomSeparator
        color={primaryColor}
        fontScale={scale}
        icon={<MaterialCommunityIcons name="message-bulleted" />}
        text="Sua resposta"
      />
      <Text style={styles.text}>{answer}</Text>
    </View>
  );
}

const sheet = ScalableStyleSheet.create({
  frame: { marginHorizontal: 16 },
  text: { ...wordingLetters, lineHeight: 25, marginBottom: 15 },
});
