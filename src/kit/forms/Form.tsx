import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { BackButton } from '../buttons/iconButtons';
import { BaseSpinner } from '../feedback/Spinner';
import { Header } from '../headers/Header';
import { CenteredGrid, Context as GridContext } from '../layout/CenteredGrid';
import { ClosedWhileSending } from './ClosedWhileSending';

type FormChromeProps = { title: string; onBackPress(): void; children: ReactNode };

/** A whole screen around a form. */
export const FormChrome = ({ title, onBackPress, children }: FormChromeProps) => (
  <View style={styles.screen}>
    <Header
      bgColor={colors.VANTEL_PURPLE}
      leftComponent={<BackButton color={colors.NEUTRAL_LIGHTEST} onPress={onBackPress} />}
      textColor={colors.NEUTRAL_LIGHTEST}
    >
      {title}
    </Header>
    {children}
  </View>
);

const grid = { contentMaxWidth: layoutConstants.FORM_CONTENT_MAX_WIDTH };

type FormProps = { isSending: boolean; style?: StyleProp<ViewStyle>; children: ReactNode };

/** A column of fields, with room between them. The menu of a field lies over the fields after it. */
export const Form = ({ isSending, style, children }: FormProps) => (
  <GridContext value={grid}>
    <CenteredGrid style={style}>
      <ClosedWhileSending isSending={isSending} style={styles.column}>
        {children}
      </ClosedWhileSending>
    </CenteredGrid>
  </GridContext>
);

/** The end of a form: its buttons, or a spinner while it is being saved. */
export const FormButtons = ({ isSaving, children }: { isSaving: boolean; children: ReactNode }) => (
  <View style={styles.buttons}>{isSaving ? <BaseSpinner /> : children}</View>
);

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  column: { gap: 32 },
  buttons: { alignItems: 'center', gap: 16, marginBottom: 32, marginTop: 16 },
});
