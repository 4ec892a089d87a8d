import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { colors } from '@/common/styles/colors';
import { Message } from '@/kit/feedback/Message';

/** Shown instead of a student's list of activities when the list is empty. */
export const StudentHomeworkEmptyView = ({
  title = 'Você ainda não teve atividades',
  contentText = 'Quando você receber alguma atividade, ela irá aparecer aqui. Fique de olho ;)',
}) => (
  <Message
    picture={<MaterialIcons name="event-available" size={60} color={colors.NEUTRAL_MEDIUM} />}
    text={contentText}
    title={title}
  />
);
