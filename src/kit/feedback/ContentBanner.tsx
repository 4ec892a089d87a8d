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

/** Tells students about the material that they have, or don't have yet. */
export const ContentBanner = ({ title, description, children }: ContentBannerProps) => (
  <View style={styles.box}>
    <Image source={topRight} resizeMode="stretch" style={styles.topRight} />
    <Image source={bottomLeft} style={styles.bottomLeft} />
    <Text style={styles.title}>{title}</Text>
    {!!description && <Text style={styles.description}>{description}</Text>}
    {children}
  </View>
);

/** Heads the default material, which a student reads until the teachers have planned the year. */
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
  /** By its edges: phones take the padding off a share of the height. */
  topRight: { ...styleSheet.absoluteFill, height: 'auto', left: '30%', width: 'auto' },
  bottomLeft: { bottom: 0, left: 0, position: 'absolute' },
  title: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 18, marginBottom: 8 },
  description: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 14, lineHeight: 20 },
});
