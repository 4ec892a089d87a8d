import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useEffect, useState } from 'react';
import { Image, Text, TouchableWithoutFeedback, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import provixLogo from '@/img/accounts/provixLogo.png';
import { Chip } from '@/kit/buttons/Chip';
import { OptionsModalOpener } from '@/kit/modals/OptionsModalOpener';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { watchUnread } from '@/platform/services/customerMessaging';
import { MenuItem } from './MenuItem';

export interface ProfileMenuProps {
  /** An action that the person may not take is absent, and so is its row. */
  onPlanningPress?(): void;
  onContinuingEducationPress?(): void;
  onSyllabusIntervalSelect?(interval: SyllabusInterval): void;
  onActivationPress?(): void;
  onProvixPress?(): void;
  onHelpCenterPress?(): void;
  onSupportChatPress(): void;
  onProfileEditorPress?(): void;
  onFamilyContactsEditorPress?(): void;
  onLogoutPress(): void;
  onEasterEggPress(): void;
  syllabusIntervals: readonly SyllabusInterval[];
  selectedSyllabusInterval: SyllabusInterval | null;
  appVersion: string;
}

const icon = (name: GlyphName<'MaterialCommunityIcons'>, color: string = colors.NEUTRAL_DARK) => (
  <MaterialCommunityIcons color={color} name={name} size={22} />
);

export const ProfileMenu = (menu: ProfileMenuProps) => (
  <View>
    <View style={styles.first}>
      {menu.onPlanningPress && (
        <MenuItem
          icon={<MaterialIcons color={colors.BLUE} name="library-books" size={22} />}
          label="Meu planejamento"
          labelStyle={styles.planning}
          onPress={menu.onPlanningPress}
          testID="planning-btn"
        >
          <MaterialIcons color={colors.NEUTRAL_MEDIUM} name="keyboard-arrow-right" size={22} />
        </MenuItem>
      )}
    </View>
    {menu.onContinuingEducationPress && (
      <MenuItem icon={icon('certificate')} label="Formação continuada" onPress={menu.onContinuingEducationPress} />
    )}
    {menu.onSyllabusIntervalSelect && <Materials {...menu} onSelect={menu.onSyllabusIntervalSelect} />}
    {menu.onProvixPress && (
      <MenuItem
        icon={<Image source={provixLogo} style={styles.provix} />}
        label="Acessar Provix"
        onPress={menu.onProvixPress}
      />
    )}
    {menu.onHelpCenterPress && (
      <MenuItem
        icon={icon('help-circle-outline')}
        label="Me ajuda"
        onPress={menu.onHelpCenterPress}
        testID="help-me-btn"
      />
    )}
    <MenuItem icon={icon('message-text')} label="Suporte" onPress={menu.onSupportChatPress} testID="support-chat-btn">
      <UnreadConversationsChip />
    </MenuItem>
    {menu.onProfileEditorPress && (
      <MenuItem icon={icon('cog')} label="Editar perfil" onPress={menu.onProfileEditorPress} />
    )}
    {menu.onFamilyContactsEditorPress && (
      <MenuItem
        icon={icon('account-group')}
        label="Cadastrar responsáveis"
        onPress={menu.onFamilyContactsEditorPress}
      />
    )}
    <MenuItem label="Sair" onPress={menu.onLogoutPress} testID="logout-btn" />
    <TouchableWithoutFeedback onPress={menu.onEasterEggPress} testID="easter-egg">
      <View style={styles.version}>
        <Text style={styles.versionText}>Versão {menu.appVersion}</Text>
      </View>
    </TouchableWithoutFeedback>
  </View>
);

type MaterialsProps = Pick<ProfileMenuProps, 'syllabusIntervals' | 'selectedSyllabusInterval' | 'onActivationPress'> & {
  onSelect(interval: SyllabusInterval): void;
};

/** Chooses the interval that the app shows. */
const Materials = ({ syllabusIntervals, selectedSyllabusInterval, onActivationPress, onSelect }: MaterialsProps) => (
  <OptionsModalOpener
    extraOption={onActivationPress && <ActivationOption />}
    onExtraOptionPress={onActivationPress}
    onOptionPress={({ value }) => onSelect(value)}
    options={syllabusIntervals.map((interval) => ({ label: interval.displayName, value: interval }))}
    upperCaseText
    value={selectedSyllabusInterval}
  >
    {(open) => (
      <MenuItem
        icon={<MaterialIcons color={colors.NEUTRAL_DARK} name="chrome-reader-mode" size={22} />}
        label="Meus materiais"
        onPress={open}
        testID="interval-switcher-btn"
      />
    )}
  </OptionsModalOpener>
);

const ActivationOption = () => (
  <View style={styles.activation}>
    {icon('plus-circle-outline', colors.DARK_BLUE)}
    <Text style={styles.activationText}>Adicionar novo código de material</Text>
  </View>
);

function UnreadConversationsChip() {
  const [count, setCount] = useState(0);
  useEffect(() => watchUnread(setCount), []);
  if (count <= 0) return null;
  return (
    <Chip backgroundColor={colors.BLUE} height={20} width={40}>
      <Text style={styles.count}>{count}</Text>
    </Chip>
  );
}

const styles = styleSheet.create({
  first: { marginBottom: 20 },
  planning: { color: colors.BLUE },
  provix: { height: 22, tintColor: colors.NEUTRAL_DARK, width: 22 },
  activation: { alignItems: 'center', flex: 1, flexDirection: 'row', gap: 8, justifyContent: 'center' },
  activationText: { color: colors.DARK_BLUE, fontFamily: 'Lato-Regular', fontSize: 14 },
  count: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 12 },
  version: { padding: 24 },
  versionText: { color: colors.NEUTRAL_DARK, fontFamily: 'Lato-Regular', fontSize: 12, textAlign: 'center' },
});
