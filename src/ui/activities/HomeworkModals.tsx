import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { getReadableDateWithDayPeriod } from '@/common/dateUtils';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { GhostButton } from '@/kit/buttons/GhostButton';
import { BottomModal } from '@/kit/modals/BottomModal';
import { ActivityReschedulerContainer } from './ActivityReschedulerContainer';
import { HomeworkIntendedSituationChangeContainer } from './HomeworkIntendedSituationChangeContainer';

interface FrameProps {
  visible: boolean;
  onHide(): void;
  /** Called once the sheet has left the screen. */
  onLeft?(): void;
}

interface SheetProps extends FrameProps {
  color: string;
}

interface EditorProps extends FrameProps {
  /** Must stay until the sheet has left the screen. Otherwise the sheet would be empty while it slides away. */
  activityId: string | null;
}

const width = layoutConstants.SUBMIT_BUTTON_WIDTH;

/** Asks before an activity ends ahead of its time. */
export function EndActivityModal({
  color,
  isEnding,
  endActivity,
  ...sheet
}: SheetProps & { isEnding: boolean; endActivity(): void }) {
  const confirm = () => {
    endActivity();
    sheet.onHide();
  };
  return (
    <Sheet
      {...sheet}
      icon="alarm-off"
      iconColor={colors.DARK_BLUE}
      text="Ao encerrar a atividade sua turma não poderá mais respondê-la."
      title="Encerrar atividade?"
    >
      <View testID="end-activity-button">
        <ChipButton color={color} label="Confirmar" loading={isEnding} onPress={confirm} size="LARGE" width={width} />
      </View>
      <GhostButton label="Cancelar" onPress={sheet.onHide} size="LARGE" width={width} />
    </Sheet>
  );
}

/** Tells that an activity for the classroom has become one for home. */
export const IntendedSituationChangedModal = ({ color, endDate, ...sheet }: SheetProps & { endDate?: Date | null }) => (
  <Sheet
    {...sheet}
    icon="event"
    iconColor={colors.BLUE_TWO}
    text={
      endDate && (
        <Text>
          A nova data de entrega desta atividade é
          <Text style={styles.date}>{` ${getReadableDateWithDayPeriod(endDate, false, true).toLowerCase()}.`}</Text>
        </Text>
      )
    }
    title={'Agora esta é uma atividade \n para casa'}
  >
    <ChipButton color={color} label="Entendi" onPress={sheet.onHide} size="LARGE" width={width} />
  </Sheet>
);

// Once off the screen, the two sheets below drop their content: chosen dates that were not saved must not come back.

export const RescheduleHomeworkModal = ({
  activityId,
  showIntendedSituationChangerModal,
  ...frame
}: EditorProps & { showIntendedSituationChangerModal?(): void }) => (
  <Frame {...frame}>
    {activityId && (
      <ActivityReschedulerContainer
        key={activityId}
        activityId={activityId}
        onClosePress={frame.onHide}
        showIntendedSituationChangerModal={showIntendedSituationChangerModal}
      />
    )}
  </Frame>
);

export const HomeworkIntendedSituationChangeModal = ({ activityId, ...frame }: EditorProps) => (
  <Frame {...frame}>
    {activityId && (
      <HomeworkIntendedSituationChangeContainer key={activityId} activityId={activityId} onClosePress={frame.onHide} />
    )}
  </Frame>
);

const Frame = ({ visible, onHide, onLeft, children }: FrameProps & { children: ReactNode }) => (
  <BottomModal onDismissRequest={onHide} onHide={onLeft} visible={visible}>
    {children}
  </BottomModal>
);

interface ContentProps extends FrameProps {
  title: string;
  icon: GlyphName<'MaterialIcons'>;
  iconColor: string;
  text: ReactNode;
  /** Its buttons. */
  children: ReactNode;
}

const Sheet = ({ title, icon, iconColor, text, children, ...frame }: ContentProps) => (
  <Frame {...frame}>
    <View style={styles.sheet}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <MaterialIcons color={iconColor} name={icon} size={52} />
      {!!text && <Text style={styles.text}>{text}</Text>}
      <View style={styles.buttons}>{children}</View>
    </View>
  </Frame>
);

const styles = styleSheet.create({
  sheet: { alignItems: 'center', gap: 24, padding: 24 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 20, textAlign: 'center' },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
  date: { fontFamily: 'Lato-Bold' },
  buttons: { gap: 8 },
});
