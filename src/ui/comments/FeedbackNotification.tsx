import { Toast } from '@/kit/feedback/Toast';

interface FeedbackNotificationProps {
  type: 'creation' | 'deletion';
  status: 'success' | 'error';
  onTryAgainRequest(): void;
  onDismissRequest(): void;
}

const texts = {
  creation: {
    success: 'Comentário enviado com sucesso.',
    error: 'Falha ao enviar comentário, verifique sua conexão.',
  },
  deletion: { success: 'Comentário excluído.', error: 'Falha ao excluir comentário, verifique sua conexão.' },
};

/** What became of a comment. A failure stays until somebody closes it or tries again. */
export const FeedbackNotification = (props: FeedbackNotificationProps) => {
  const { type, status, onTryAgainRequest, onDismissRequest } = props;
  const toast = { onDismiss: onDismissRequest, text: texts[type][status], type: status };
  return status === 'success' ? (
    <Toast {...toast} isWithAutoDismiss />
  ) : (
    <Toast {...toast} buttonText="Tentar Novamente" onButtonPress={onTryAgainRequest} />
  );
};
