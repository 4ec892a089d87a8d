import { useEffect, useState } from 'react';
import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import picture from '@/img/offline.png';
import { ChipButton } from '../buttons/ChipButton';

interface NoConnectionMessageProps {
  adviceText: string;
  /** Tries again what needs the network. */
  refresh(): void;
  closeModal(): void;
}

/** Says what people can do without a connection. It does not check the connection: its owner shows and closes it. */
export function NoConnectionMessage({ adviceText, refresh, closeModal }: NoConnectionMessageProps) {
  const [isLoading, setLoading] = useState(false);
  useEffect(() => {
    if (!isLoading) return;
    const timer = setTimeout(() => setLoading(false), 1000);
    return () => clearTimeout(timer);
  }, [isLoading]);
  return (
    <View style={styles.message}>
      <Image accessibilityLabel="" resizeMode="contain" source={picture} style={styles.picture} />
      <Text style={[styles.text, styles.question]}>O que você pode fazer?</Text>
      <Text style={styles.text}>{adviceText}</Text>
      <ChipButton
        label="Tentar novamente"
        loading={isLoading}
        onPress={() => {
          refresh();
          setLoading(true);
        }}
        size="LARGE"
        width={288}
      />
      <ChipButton label="Voltar" onPress={closeModal} size="LARGE" type="TEXT_ONLY" width={288} />
    </View>
  );
}

const styles = styleSheet.create({
  message: { alignItems: 'center', gap: 16 },
  picture: { maxWidth: '100%' },
  text: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 14,
    maxWidth: 325,
    textAlign: 'center',
  },
  question: { fontFamily: 'Lato-Bold' },
});
