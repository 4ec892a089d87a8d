/*
 * Pairs a button with an action sheet. The button opens the sheet through a ref, so opening it
 * needs no state here and no new render. The sheet reports a choice by its index, which is looked
 * up in the same `options` array that it was given.
 */
import { memo, useRef } from 'react';
import { MoreOptionsButton, type MoreOptionsButtonProps } from '../buttons/MoreOptionsButton';
import { ActionSheet, type IconName } from '../modals/ActionSheet';
import type { DrawerHandle } from '../modals/Drawer';

export type ActionSheetOption = {
  /** The action with the key "delete" is drawn in red. */
  key: string;
  text: string;
  iconName: IconName;
  onPress: () => void;
};

/**
 * `memo` compares `options` by reference: an array built anew on each render of the parent draws
 * the menu again.
 */
type KebabMenuProps = {
  options: readonly ActionSheetOption[];
  disabled?: boolean;
  size?: MoreOptionsButtonProps['size'];
  testID?: string;
};

/** Three dots that open the actions on one item. */
export const KebabMenu = memo(function KebabMenu({
  options,
  disabled = false,
  size = 'medium',
  testID = 'kebab',
}: KebabMenuProps) {
  const sheet = useRef<DrawerHandle>(null);
  // Without a "delete" option `findIndex` gives -1, which matches no row. An index outside
  // `options` calls nothing.
  return (
    <>
      <MoreOptionsButton disabled={disabled} size={size} testID={testID} onPress={() => sheet.current?.show()} />
      <ActionSheet
        ref={sheet}
        options={options}
        destructiveIndex={options.findIndex(({ key }) => key === 'delete')}
        onPress={(index) => options[index]?.onPress()}
      />
    </>
  );
});
