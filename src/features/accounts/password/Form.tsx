import { isValidElement, type ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { flattenChildren } from '@/common/utils';
import { BaseSpinner } from '@/ui/feedback/Spinner';
import { FormField } from '@/ui/forms/FormField';
import { CenteredGrid, Context as GridContext } from '@/ui/layout/CenteredGrid';

const grid = { contentMaxWidth: layoutConstants.FORM_CONTENT_MAX_WIDTH };

/** A column of fields, with room between them. Fragments count as their own children. */
export function Form({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const items = flattenChildren(children);
  return (
    <GridContext value={grid}>
      <CenteredGrid style={style}>
        {items.map((item, index) =>
          isValidElement(item) && item.type === FormField && index < items.length - 1 ? (
            <View key={item.key} style={styles.field}>
              {item}
            </View>
          ) : (
            item
          ),
        )}
      </CenteredGrid>
    </GridContext>
  );
}

/** The end of a form: its buttons, or a spinner while it is being saved. */
export const FormButtons = ({ isSaving, children }: { isSaving: boolean; children: ReactNode }) => (
  <View style={styles.buttons}>{isSaving ? <BaseSpinner /> : children}</View>
);

const styles = styleSheet.create({
  field: { marginBottom: 32 },
  buttons: { alignItems: 'center', gap: 16, marginBottom: 32, marginTop: 16 },
});
