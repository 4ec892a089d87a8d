import { eventBus } from '@/common/eventBus';
import { logError } from '@/common/reports/log';
import { safelyCallFunction } from '@/common/utils';
import { pathOf } from '@/platform/files/files';
import * as gallery from '@/platform/media/gallery';
import type { Dispatch } from '@/store/deferredActions';
import { triggerNotification } from '@/store/notifications/notification';

/** Only pictures that lie on the device can be saved. */
export const isSavable = (uri?: string | null) => !!uri && !/^http/i.test(uri);

/** In ms. For this time after a save, the same picture is not saved again: a double press would add two copies. */
const pause = 1000;
const justSaved = new Set<string>();

/** Saves a picture in the phone's picture library. */
export async function savePicture(uri: string, dispatch: Dispatch): Promise<void> {
  if (justSaved.has(uri)) return;
  justSaved.add(uri);
  const forget = () => justSaved.delete(uri);
  try {
    if (!(await gallery.maySave())) {
      forget();
      dispatch(triggerNotification('Verifique as permissões nas configurações.', 'error'));
      return;
    }
    await gallery.save(pathOf(uri));
  } catch (error) {
    forget();
    logError(error);
    dispatch(triggerNotification('Erro ao salvar imagem.', 'error'));
    return;
  }
  setTimeout(forget, pause);
  safelyCallFunction(() => eventBus.emit('save.image', {}));
  dispatch(triggerNotification('Imagem salva com sucesso.', 'success'));
}
