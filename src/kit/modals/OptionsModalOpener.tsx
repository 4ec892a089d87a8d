import { type ReactNode, useRef } from 'react';
import { BottomDrawer } from './BottomDrawer';
import type { DrawerHandle } from './Drawer';

type Option<Value> = { label: string; value: Value };

type OptionsModalOpenerProps<Value, Chosen extends Option<Value>> = {
  /** Draws the control that opens the drawer. */
  children: (open: () => void) => ReactNode;
  options: readonly Chosen[];
  value?: Value | null;
  onOptionPress: (option: Chosen) => void;
  upperCaseText?: boolean;
  extraOption?: ReactNode;
  onExtraOptionPress?: () => void;
};

/** Lets any control pick one of a few options from a drawer. */
export function OptionsModalOpener<Value, Chosen extends Option<Value>>({
  children,
  options,
  value,
  onOptionPress,
  upperCaseText,
  extraOption,
  onExtraOptionPress,
}: OptionsModalOpenerProps<Value, Chosen>) {
  const drawer = useRef<DrawerHandle>(null);
  return (
    <>
      {children(() => drawer.current?.show())}
      <BottomDrawer
        ref={drawer}
        options={options.map(({ label }) => ({ text: label }))}
        selectedOptionIndex={options.findIndex((option) => option.value === value)}
        isUpper={upperCaseText}
        extraOption={extraOption}
        onExtraOptionPress={onExtraOptionPress}
        onPress={(index) => {
          const option = options[index];
          if (option) onOptionPress(option);
        }}
      />
    </>
  );
}
