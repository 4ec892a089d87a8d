import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { BasicCard } from '@/kit/cards/BasicCard';
import { EllipsizableView } from '@/kit/cards/EllipsizableView';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { StackedBar } from '@/kit/feedback/StackedBar';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import type { DeliveryCategory } from '@/model/students/deliveries';
import { deliveryRanges } from './deliveryRanges';

interface SummaryProps {
  title: string;
  subtitle?: ReactNode;
  callToAction: string;
}

const BaseSummaryCardContent = ({
  title,
  subtitle,
  callToAction,
  children,
}: SummaryProps & { children: ReactNode }) => (
  <View style={styles.content}>
    <View style={styles.heading} testID="summary-title-container">
      <Text style={styles.title}>{title}</Text>
      {typeof subtitle === 'string' ? <Text style={styles.subtitle}>{subtitle}</Text> : subtitle}
    </View>
    {children}
    <Text style={styles.callToAction}>{callToAction}</Text>
  </View>
);

interface FigureProps {
  information: string | number;
  label?: string;
  subtitle: string;
  color: string;
  containerStyle?: StyleProp<ViewStyle>;
}

const AdditionalInformation = ({ information, label, subtitle, color, containerStyle }: FigureProps) => (
  <View style={[styles.figure, useHasLargeLetters() && styles.largeFigure, containerStyle]}>
    {label && (
      <Text numberOfLines={1} style={styles.figureLabel}>
        {label}
      </Text>
    )}
    <Text style={[styles.information, { color }]}>{information}</Text>
    <Text style={styles.figureSubtitle}>{subtitle}</Text>
  </View>
);

const UndisplayedInformationIndicator = ({ amount }: { amount: number }) => (
  <View style={styles.undisplayed}>
    <Text maxFontSizeMultiplier={1.3} style={styles.undisplayedText}>{`+${amount}`}</Text>
  </View>
);

/** One figure of a card. No two have the same label. */
export interface Information {
  label: string;
  information: string | number;
  subtitle: string;
  greyedOut: boolean;
}

interface SimpleSummaryProps extends SummaryProps {
  /** Of the figures. */
  color: string;
  additionalInformationLabel?: string;
  additionalInformation?: readonly Information[];
}

export function SimpleSummaryCardContent({
  color,
  additionalInformationLabel,
  additionalInformation,
  ...summary
}: SimpleSummaryProps) {
  const containerStyle = { marginRight: useIsBigScreen() ? 22 : 18 };
  return (
    <BaseSummaryCardContent {...summary}>
      {additionalInformation && (
        <>
          <Text style={styles.rowLabel}>{additionalInformationLabel}</Text>
          <EllipsizableView renderEllipsis={(amount) => <UndisplayedInformationIndicator amount={amount} />}>
            {additionalInformation.map(({ greyedOut, ...figure }) => (
              <AdditionalInformation
                key={figure.label}
                {...figure}
                color={greyedOut ? colors.NEUTRAL_MEDIUM : color}
                containerStyle={containerStyle}
              />
            ))}
          </EllipsizableView>
        </>
      )}
    </BaseSummaryCardContent>
  );
}

const SectionCardWrapper = ({ children, onPress }: { children: ReactNode; onPress?: () => void }) => (
  <View style={styles.section}>
    <BasicCard onPress={onPress}>{children}</BasicCard>
  </View>
);

/** A few figures of what a press on the card leads to. */
export const SimpleSummaryCard = ({ onPress, ...summary }: SimpleSummaryProps & { onPress?: () => void }) => (
  <SectionCardWrapper onPress={onPress}>
    <SimpleSummaryCardContent {...summary} />
  </SectionCardWrapper>
);

interface StudentSummaryProps extends SummaryProps {
  onPress?: () => void;
  /** How many students delivered little, some and most of their homework. */
  studentCountByDeliveryRateRange?: Readonly<Record<DeliveryCategory, number>>;
}

/** How much a class hands in. */
export function StudentSummaryCard({
  onPress,
  subtitle,
  studentCountByDeliveryRateRange: counts = { low: 0, medium: 0, high: 0 },
  ...summary
}: StudentSummaryProps) {
  const hasLargeLetters = useHasLargeLetters();
  const isEmpty = deliveryRanges.every(({ key }) => counts[key] === 0);
  return (
    <SectionCardWrapper onPress={onPress}>
      <BaseSummaryCardContent {...summary} subtitle={isEmpty ? undefined : subtitle}>
        {isEmpty ? (
          <View style={styles.empty} testID="empty-card-content">
            <MaterialCommunityIcons name="calendar-check" size={36} color={colors.NEUTRAL_MEDIUM} />
            <Text style={styles.emptyText}>A turma não recebeu atividades nos últimos 60 dias.</Text>
          </View>
        ) : (
          <>
            <Text style={styles.rowLabel}>Número de estudantes por % de entrega:</Text>
            <StackedBar entries={deliveryRanges.map(({ key, color }) => ({ value: counts[key], color }))} />
            <View style={styles.columns}>
              {deliveryRanges.map(({ key, color, participation }) => (
                <View key={key} style={[styles.column, hasLargeLetters && styles.ownLine]}>
                  <AdditionalInformation
                    information={counts[key]}
                    subtitle={`${pluralize(counts[key], 'estudante')} com ${participation}`}
                    color={color}
                    containerStyle={hasLargeLetters ? styles.wideFigure : styles.columnFigure}
                  />
                </View>
              ))}
            </View>
          </>
        )}
      </BaseSummaryCardContent>
    </SectionCardWrapper>
  );
}

const styles = styleSheet.create({
  section: { marginBottom: 16, maxWidth: '100%', width: layoutConstants.CONTENT_WIDTH },
  content: { flexGrow: 1, padding: 16 },
  heading: { gap: 4 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  subtitle: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  callToAction: {
    color: colors.BLUE,
    fontFamily: 'Lato-Bold',
    fontSize: 14,
    marginTop: 'auto',
    paddingTop: 24,
    textAlign: 'right',
  },
  rowLabel: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 14, marginBottom: 8, marginTop: 16 },
  figure: { maxWidth: 100 },
  largeFigure: { maxWidth: 160 },
  figureLabel: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 12 },
  information: { fontFamily: 'Lato-Bold', fontSize: 24 },
  figureSubtitle: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 12 },
  undisplayed: {
    alignItems: 'center',
    borderColor: colors.NEUTRAL_DARK,
    borderRadius: 14,
    borderWidth: 1,
    height: 28,
    justifyContent: 'center',
    width: 28,
  },
  undisplayedText: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 12 },
  empty: { alignItems: 'center', marginTop: 16 },
  emptyText: {
    color: colors.NEUTRAL_XDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 14,
    marginTop: 8,
    textAlign: 'center',
  },
  columns: { flexDirection: 'row', flexWrap: 'wrap', marginTop: 12 },
  column: { flex: 1 },
  ownLine: { flexBasis: '100%' },
  wideFigure: { marginBottom: 8, maxWidth: '100%' },
  columnFigure: { marginRight: 10 },
});
