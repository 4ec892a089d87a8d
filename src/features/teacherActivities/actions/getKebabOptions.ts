import type { ActionSheetOption } from '@/kit/lists/KebabMenu';
import type { ActivityOption, EnabledActivityActions } from '@/model/activities/cardActions';
import type { Activity } from '@/model/records/activity';
import { show } from '@/platform/alerts';

const looks: Record<ActivityOption, Pick<ActionSheetOption, 'text' | 'iconName'>> = {
  reschedule: { text: 'Editar prazo', iconName: 'community:calendar' },
  close: { text: 'Encerrar atividade', iconName: 'alarm-off' },
  export: { text: 'Exportar atividade', iconName: 'community:google-drive' },
  delete: { text: 'Excluir atividade', iconName: 'delete' },
};

const ask = (title: string, message: string, confirm: string, onConfirm: () => void) =>
  show(title, message, [
    { text: 'Voltar', style: 'cancel' },
    { text: confirm, style: 'destructive', onPress: onConfirm },
  ]);

/** The rows of a card's menu. Whoever ends an activity, or deletes one that is no draft, has to confirm it. */
export function getKebabOptions(
  activity: Activity,
  options: readonly ActivityOption[],
  actions: EnabledActivityActions,
  isOnline: () => boolean,
): ActionSheetOption[] {
  const press: Record<ActivityOption, () => void> = {
    reschedule: () => actions.onRescheduleActivityPress(activity),
    close() {
      if (!isOnline()) {
        show('Você precisar estar online para encerrar a atividade', '', [{ text: 'OK', style: 'cancel' }]);
        return;
      }
      ask('Deseja encerrar a atividade?', 'Sua turma não poderá mais respondê-la', 'Encerrar', () =>
        actions.onEndActivity(activity),
      );
    },
    export: () => actions.onExportActivityPress(activity),
    delete() {
      const remove = () => actions.onDeleteHomeworkPress(activity);
      if (activity.isDraft) remove();
      else ask('Deseja excluir a atividade?', 'Você e sua turma não terão mais acesso a ela', 'Excluir', remove);
    },
  };
  return options.map((key) => ({
    key,
    ...looks[key],
    ...(key === 'delete' && activity.isDraft && { text: 'Excluir rascunho' }),
    onPress: press[key],
  }));
}
