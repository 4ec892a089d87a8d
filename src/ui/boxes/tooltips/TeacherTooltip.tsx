import CommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useContext, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { BottomModal } from '@/kit/modals/BottomModal';
import { Popover } from '@/kit/modals/Popover';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { AppState } from '@/store/appReducer';
import { isFeatureEnabled } from '@/store/features/isFeatureEnabled';
import { useAppSelector } from '@/store/hooks';
import { ContentModeContext } from '../../cells/ContentModeContext';
import { TooltipContent } from './TooltipContent';
import { getTooltip, type TooltipName } from './tooltips';

interface TeacherTooltipProps {
  name: TooltipName;
  /** Of the icon. */
  size: number;
  color: string;
  style?: StyleProp<ViewStyle>;
}

/** Which texts this person gets; null for none. Only teachers get `demoTexts`. */
function getVersion(state: AppState) {
  if (state.user.isTeacher() && isFeatureEnabled(state, 'tooltips-que-explicam-uso-dos-boxes-para-profs'))
    return 'demo';
  const isProduction = isFeatureEnabled(state, 'production-lecture-sections-explanation-tooltips');
  return isProduction && !state.user.isStudent() ? 'prod' : null;
}

/** Tells the school's staff how to use a box in class. Students see nothing of it. */
export function TeacherTooltip(props: TeacherTooltipProps) {
  const version = useAppSelector(getVersion);
  const isPreview = useContext(ContentModeContext) === 'preview';
  return version && !isPreview && <ToggleButton {...props} version={version} />;
}

function ToggleButton({ name, size, color, style, version }: TeacherTooltipProps & { version: 'demo' | 'prod' }) {
  const [isOpen, setOpen] = useState(false);
  const isBig = useIsBigScreen();
  const { text, width, height } = getTooltip(name, version);
  const renderButton = (open: () => void) => (
    <NativeTouchable accessibilityLabel="Como usar esta seção em aula" onPress={open}>
      <View style={styles.button}>
        <CommunityIcons name="information-outline" size={size} color={color} />
      </View>
    </NativeTouchable>
  );
  const content = <TooltipContent text={text} />;
  if (isBig) {
    return (
      <Popover width={width} height={height} style={style} renderButton={renderButton}>
        {content}
      </Popover>
    );
  }
  return (
    <View style={style}>
      {renderButton(() => setOpen(true))}
      <BottomModal visible={isOpen} onDismissRequest={() => setOpen(false)}>
        <View style={styles.sheet}>{content}</View>
      </BottomModal>
    </View>
  );
}

const styles = styleSheet.create({
  button: { alignSelf: 'flex-start' },
  sheet: { padding: 16 },
});
