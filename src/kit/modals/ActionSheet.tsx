import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { Ref } from 'react';
import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { Drawer, type DrawerHandle, DrawerRow } from './Drawer';

/** Names an icon of `MaterialIcons`, and with "community:" before it one of `MaterialCommunityIcons`. */
export type IconName = GlyphName<'MaterialIcons'> | `community:${GlyphName<'MaterialCommunityIcons'>}`;

const isOfCommunity = (name: IconName): name is Exclude<IconName, GlyphName<'MaterialIcons'>> =>
  name.startsWith('community:');

function Icon({ name, color }: { name: IconName; color: string }) {
  const look = { color, size: 24, style: styles.icon };
  return isOfCommunity(name) ? (
    <MaterialCommunityIcons name={name.slice('community:'.length) as GlyphName<'MaterialCommunityIcons'>} {...look} />
  ) : (
    <MaterialIcons name={name} {...look} />
  );
}

type ActionSheetProps = {
  ref: Ref<DrawerHandle>;
  title?: string;
  options: readonly { text: string; iconName?: IconName }[];
  /** -1 when no action destroys anything. */
  destructiveIndex?: number;
  /** The chosen action; -1 when none was chosen. */
  onPress: (index: number) => void;
};

/** Actions on one thing, and below them a row to cancel. */
export const ActionSheet = ({ ref, title, options, destructiveIndex = -1, onPress }: ActionSheetProps) => (
  <Drawer ref={ref} title={title} onClosed={onPress}>
    {(hide) => (
      <>
        {options.map(({ text, iconName }, index) => {
          const color = index === destructiveIndex ? colors.NOTIFICATION_RED : colors.NEUTRAL_XXDARK;
          return (
            // biome-ignore lint/suspicious/noArrayIndexKey: rows are told apart by their place alone
            <DrawerRow key={index} isFirst={index === 0} testID={text} onPress={() => hide(index)}>
              {iconName && <Icon name={iconName} color={color} />}
              <Text style={[styles.text, { color }]}>{text}</Text>
            </DrawerRow>
          );
        })}
        <DrawerRow isFirst={!options.length} testID="Cancelar" onPress={() => hide(-1)}>
          <Text style={[styles.text, styles.cancel]}>Cancelar</Text>
        </DrawerRow>
      </>
    )}
  </Drawer>
);

export { ActionSheet as ActionSheetCustom };

const styles = styleSheet.create({
  icon: { marginRight: 16 },
  text: { flex: 1, fontFamily: 'Lato-Regular', fontSize: 16 },
  cancel: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', textAlign: 'center' },
});
