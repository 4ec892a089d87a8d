import { Image, type ImageSourcePropType, ScrollView, type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import emptyPicture from '@/img/studentPanelEmptyView.png';
import { ChipButton } from '../buttons/ChipButton';
import { RetryButton } from '../buttons/iconButtons';
import { EscapableView, type EscapableViewProps } from '../headers/EscapableView';
import { LiveText } from './LiveText';

type Escape = Pick<EscapableViewProps, 'buttonType' | 'onEscape'>;
type ButtonConfig = { text: string; action: () => void };

type RetryProps = { performRetry: () => void; text?: string; style?: StyleProp<ViewStyle> };

/** For failures that may be over at the next try. */
export const BasicRetryComponent = ({ performRetry, text = 'Tentar novamente', style }: RetryProps) => (
  <View style={[styles.container, style]}>
    <RetryButton color={colors.BLUE} size={50} style={styles.retry} testID="retry-btn" onPress={performRetry} />
    <LiveText onPress={performRetry} style={styles.helper}>
      {text}
    </LiveText>
  </View>
);

export const EscapableRetryComponent = ({ buttonType, onEscape, ...retry }: RetryProps & Escape) => (
  <EscapableView buttonType={buttonType} onEscape={onEscape}>
    <BasicRetryComponent {...retry} />
  </EscapableView>
);

type BaseErrorProps = {
  imageSource?: ImageSourcePropType;
  titleText: string;
  helperText: string;
  primaryBtnConfig?: ButtonConfig;
  secondaryBtnConfig?: ButtonConfig;
  style?: StyleProp<ViewStyle>;
};

export const BaseErrorComponent = ({
  imageSource = emptyPicture,
  titleText,
  helperText,
  primaryBtnConfig,
  secondaryBtnConfig,
  style,
}: BaseErrorProps) => (
  <ScrollView alwaysBounceVertical={false} contentContainerStyle={styles.middle} style={[styles.page, style]}>
    <Image source={imageSource} />
    <LiveText style={styles.title}>{titleText}</LiveText>
    <LiveText style={styles.helper}>{helperText}</LiveText>
    {primaryBtnConfig && <ChipButton label={primaryBtnConfig.text} onPress={primaryBtnConfig.action} />}
    {secondaryBtnConfig && (
      <View style={styles.secondary}>
        <ChipButton
          type="TEXT_ONLY"
          maskColor={colors.TRANSPARENT}
          label={secondaryBtnConfig.text}
          onPress={secondaryBtnConfig.action}
        />
      </View>
    )}
  </ScrollView>
);

const unexpected = { titleText: 'Ops...', helperText: 'Aconteceu um erro inesperado' };

export const BasicPermanentErrorComponent = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <BaseErrorComponent {...unexpected} style={style} />
);

export const EscapablePermanentErrorComponent = ({
  buttonType,
  onEscape,
  ...texts
}: Escape & Partial<typeof unexpected>) => (
  <EscapableView buttonType={buttonType} onEscape={onEscape}>
    <BaseErrorComponent {...unexpected} {...texts} primaryBtnConfig={{ text: 'Voltar', action: () => onEscape?.() }} />
  </EscapableView>
);

const styles = styleSheet.create({
  container: { alignItems: 'center', backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1, justifyContent: 'center' },
  page: { backgroundColor: colors.NEUTRAL_LIGHTEST },
  middle: { alignItems: 'center', flexGrow: 1, justifyContent: 'center' },
  retry: { height: 50, justifyContent: 'center', width: 50 },
  title: {
    color: colors.NEUTRAL_DARKEST,
    fontFamily: 'Lato-Bold',
    fontSize: 24,
    marginVertical: 10,
    textAlign: 'center',
  },
  helper: {
    color: colors.NEUTRAL_XDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 18,
    marginBottom: 20,
    textAlign: 'center',
  },
  secondary: { marginTop: 18 },
});
