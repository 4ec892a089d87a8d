import { folders, remove, writeFile } from '@/platform/files/files.web';
import { checkAccess } from '@/platform/pretend/pretendAccess';
import { uuid } from '@/platform/random';
import { keepPhoto, type Photo, type PhotoSettings } from './keepPhoto';
import type { Source } from './photos';

export { access, ask } from '@/platform/pretend/pretendAccess';
export { PickError } from './PickError';

let taken = 0;

/** What the pretended camera sees: a sheet of paper with a number. */
function takePhoto(): Promise<File> {
  taken += 1;
  const canvas = Object.assign(document.createElement('canvas'), { width: 1200, height: 1600 });
  const paper = canvas.getContext('2d');
  if (!paper) throw new Error('The browser cannot draw');
  paper.fillStyle = '#f4efe4';
  paper.fillRect(0, 0, 1200, 1600);
  paper.fillStyle = '#33415c';
  paper.font = '200px sans-serif';
  paper.textAlign = 'center';
  paper.fillText(`Foto ${taken}`, 600, 860);
  return new Promise((resolve, reject) => {
    canvas.toBlob((blob) => (blob ? resolve(new File([blob], `foto-${taken}.jpg`)) : reject()), 'image/jpeg');
  });
}

const chooseFiles = (multiple: boolean): Promise<File[]> =>
  new Promise((resolve) => {
    const input = Object.assign(document.createElement('input'), { type: 'file', accept: 'image/*', multiple });
    input.onchange = () => resolve([...(input.files ?? [])]);
    input.oncancel = () => resolve([]);
    input.click();
  });

export async function pick(from: Source, { maxPhotos = 1, ...bounds }: PhotoSettings & { maxPhotos?: number }) {
  checkAccess(from);
  const chosen = from === 'camera' ? [await takePhoto()] : await chooseFiles(maxPhotos > 1);
  if (!chosen.length) return null;
  const photos: Photo[] = [];
  for (const file of chosen.slice(0, maxPhotos)) {
    const path = `${folders.cache}/picked/${uuid()}`;
    await writeFile(path, file);
    photos.push(await keepPhoto(path, file.name, bounds));
    await remove(path);
  }
  return photos;
}

/** Browsers never close a page while its camera is open, so no photos come back later. */
export const takeReturned = async (): Promise<Photo[]> => [];

/** Needed only on Android, which may close the app's screens behind an open picker. */
export const isPicking = () => false;
