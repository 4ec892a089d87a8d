import type { ReactNode } from 'react';
import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import bottomLeft from '@/img/imgDefaultContentBannerBottomLeftRN.png';
import topRight from '@/img/imgDefaultContentBannerTopRightRN.png';

interface ContentBannerProps {
  title: string;
  description?: string;
  /** Stands under the texts. */
  children?: ReactNode;
}

/** Tells students that they have their digital textbooks, or don't have them yet. */
export const ContentBanner = ({ title, description, children }: ContentBannerProps) => (
  <View style={styles.box}>
    <Image source={topRight} resizeMode="stretch" style={styles.topRight} />
    <Image source={bottomLeft} style={styles.bottomLeft} />
    <Text style={styles.title}>{title}</Text>
    {!!description && <Text style={styles.description}>{description}</Text>}
    {children}
  </View>
);

/** Stands above the default chapters, which a student reads until the teachers have planned the year. */
export const DefaultContentBanner = ({ year }: { year: number }) => (
  <ContentBanner
    title={`Seu material de ${year} já está aqui!`}
    description="Em breve você terá um Orvana personalizado pelos seus professores e professoras! Enquanto isso, que tal conhecer os conteúdos de cada matéria?"
  />
);

const styles = styleSheet.create({
  box: {
    backgroundColor: colors.FEEDBACK_INFORMATION_MEDIUM,
    borderRadius: 8,
    marginHorizontal: 20,
    overflow: 'hidden',
    padding: 20,
  },
  /** Sized by its edges: with a height of 100%, the picture would end above the box's lower edge on phones. */
  topRight: { ...styleSheet.absoluteFill, height: 'auto', left: '30%', width: 'auto' },
  bottomLeft: { bottom: 0, left: 0, position: 'absolute' },
  title: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 18, marginBottom: 8 },
  description: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 14, lineHeight: 20 },
});
