import type { CommentStatus } from '@/actions/comments';
import { Toast } from '@/kit/feedback/Toast';

interface FeedbackNotificationProps {
  type: 'creation' | 'deletion';
  status: CommentStatus;
  onTryAgainRequest(): void;
  onDismissRequest(): void;
}

export const outcomeTexts = {
  creation: {
    success: 'Comentário enviado com sucesso.',
    error: 'Falha ao enviar comentário, verifique sua conexão.',
    refused: 'Esta conversa não está mais disponível para você.',
  },
  deletion: {
    success: 'Comentário excluído.',
    error: 'Falha ao excluir comentário, verifique sua conexão.',
    refused: 'Você não pode excluir este comentário.',
  },
};

/** What became of a comment. A failure stays until somebody closes it or tries again. */
export const FeedbackNotification = (props: FeedbackNotificationProps) => {
  const { type, status, onTryAgainRequest, onDismissRequest } = props;
  const toast = { onDismiss: onDismissRequest, text: outcomeTexts[type][status] };
  switch (status) {
    case 'success':
      return <Toast {...toast} isWithAutoDismiss type="success" />;
    case 'error':
      return <Toast {...toast} buttonText="Tentar Novamente" onButtonPress={onTryAgainRequest} type="error" />;
    case 'refused':
      return <Toast {...toast} type="error" />;
  }
};
