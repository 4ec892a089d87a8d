import { RequestError } from '@/common/RequestError';
import { outsideServices } from '@/common/settings';
import { googleRequest } from '@/data/network/googleRequest';
import type { GoogleDriveAttachment } from '@/model/records/attachment';
import { show } from '@/platform/alerts';

export type SharedFile = Pick<GoogleDriveAttachment, 'fileId' | 'fileName'>;

const unexpected = 'Aconteceu algo inesperado. Tente novamente!';

/**
 * What people read before and after the file's name. The first key is the status of Google's refusal, the second its
 * reason, where `other` stands for all that have no text of their own.
 */
const messages = new Map<number, Record<string, readonly [before: string, after: string]>>([
  [400, { other: ["Ocorreu um problema com o arquivo '", "'. Nossa equipe já foi avisada!"] }],
  [
    403,
    {
      insufficientFilePermissions: ["Você não tem permissão para compartilhar o arquivo '", "'."],
      other: ["Não foi possível compartilhar o arquivo '", "'."],
    },
  ],
  [404, { other: ["Não foi possível encontrar o arquivo '", "'."] }],
]);

export function getPermissionErrorMessageFor(status: number, reason: string | undefined, fileName: string): string {
  if (status === 500) return 'Ocorreu um problema no servidor. Tente novamente!';
  const known = messages.get(status);
  const around = known && (new Map(Object.entries(known)).get(reason ?? '') ?? known.other);
  return around ? around.join(fileName) : unexpected;
}

const createPermission = (accessToken: string, { fileId }: SharedFile) =>
  googleRequest(`${outsideServices.google.apiURL}/drive/v3/files/${encodeURIComponent(fileId)}/permissions`, {
    method: 'POST',
    accessToken,
    contentType: 'application/json; charset=UTF-8',
    body: JSON.stringify({ role: 'reader', type: 'anyone' }),
  });

interface DriveRefusal {
  error?: { errors?: { reason?: string }[]; message?: string };
}

/** Reads why Google has refused. The message may name the file, and that name must not get into the analytics. */
export function readDriveRefusal({ responseJson }: RequestError) {
  const { errors, message } = (responseJson as DriveRefusal | undefined)?.error ?? {};
  return { reason: errors?.[0]?.reason, message };
}

function explain(error: unknown, { fileName }: SharedFile): string {
  if (!(error instanceof RequestError)) return unexpected;
  return getPermissionErrorMessageFor(error.status, readDriveRefusal(error).reason, fileName);
}

/** Lets everybody with the link read the files. If one can't be shared, a dialog says why, and the call fails. */
export async function addReadingPermissionForAnyone(accessToken: string, files: readonly SharedFile[]): Promise<void> {
  const outcomes = await Promise.allSettled(
    files.map((file) =>
      createPermission(accessToken, file).catch((error: unknown) => {
        show('Ops!', explain(error, file), [{ text: 'Fechar' }]);
        throw error;
      }),
    ),
  );
  const failure = outcomes.find((outcome) => outcome.status === 'rejected');
  if (failure) throw failure.reason;
}
