import { list, remove } from '@/platform/files/files';
import { nameOf } from '@/platform/files/paths';
import { passingPhotos } from '@/platform/media/keepPhoto';
import type { AppState } from '@/store/appReducer';
import { forTheWholeRun } from '@/store/deferredActions';
import { isMaterial } from '@/store/forms/openForms';
import { hasUnread } from '@/store/persistence/saveNow';

/** Those that wait to be sent, or lie in a form that somebody has not finished. Whatever else keeps some belongs here. */
function getAwaitedPhotos({ openForms, setAside }: AppState): Set<string> {
  const attachments = [openForms, ...Object.values(setAside).map((unsent) => unsent.openForms ?? {})]
    .flatMap((forms) => Object.values(forms).filter(isMaterial))
    .flatMap(({ entries = [] }) => entries.flatMap(({ data }) => data ?? []));
  return new Set(attachments.flatMap((one) => (one.type === 'image' ? nameOf(one.image) : [])));
}

/**
 * When the app starts, and when the member changes: on a shared tablet the photos of small pupils would pile up. Not once
 * they are sent: their form may have been left or ended by then, and would look for them.
 */
export const removeLeftPhotos = forTheWholeRun(async (dispatch, getState) => {
  const left = await list(passingPhotos);
  // A form that could not be read may still name them.
  if (left.length === 0 || (await dispatch(hasUnread))) return;
  const awaited = getAwaitedPhotos(getState());
  await Promise.all(left.filter((name) => !awaited.has(name)).map((name) => remove(`${passingPhotos}/${name}`)));
});
