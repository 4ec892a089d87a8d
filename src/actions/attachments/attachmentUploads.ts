import { attachmentUploadEndpointForExtraContent, attachmentUploadEndpointForPortfolio } from '@/common/addresses';
import { uploadFile } from '@/data/network/uploadFile';
import { fields, text } from '@/model/adapters/readers';
import { toFileTypeData } from '@/model/attachments/fileTypes';
import type { User } from '@/model/models/User';
import { addressOf, folders, remove } from '@/platform/files/files';
import { nameOf } from '@/platform/files/paths';
import { download } from '@/platform/network/transfers';
import { uuid } from '@/platform/random';
import type { DriveFile } from '../googleDrive/driveFiles';

const endpoints = {
  'extra-content': attachmentUploadEndpointForExtraContent,
  portfolio: attachmentUploadEndpointForPortfolio,
};

export type UploadPlace = keyof typeof endpoints;

type Uploader = Pick<User, 'token'>;

interface UploadOptions {
  /** Without it, the file keeps its own name. */
  providedFilename?: string;
  endpoint?: UploadPlace;
}

/** Sends a file of the device, and gives the address that it has from then on. */
export async function uploadAttachment(
  { token }: Uploader,
  fileAddress: string,
  mimeType: string,
  { providedFilename, endpoint = 'extra-content' }: UploadOptions = {},
): Promise<{ url: string }> {
  const reply = await uploadFile({
    localUri: fileAddress,
    endpoint: endpoints[endpoint],
    mimeType,
    formFieldName: 'file',
    filename: providedFilename,
    headers: { Authorization: token ?? '' },
  });
  return { url: fields(reply)('url', text) };
}

/** Copies a picture of the web to the school: the addresses of Google's thumbnails stop working after some hours. */
export async function uploadThumbnail(user: Uploader, pictureAddress: string, fileName?: string) {
  const path = `${folders.cache}/thumbnails/${uuid()}.jpg`;
  try {
    await download(pictureAddress, path);
    const providedFilename = fileName ?? nameOf(pictureAddress);
    return await uploadAttachment(user, addressOf(path), 'image/jpg', { providedFilename });
  } finally {
    await remove(path).catch(() => {});
  }
}

/**
 * Copies the thumbnail of a Drive file to the school, and gives the copy's address. Gives undefined for a file that has
 * no picture worth showing.
 */
export async function copyDriveThumbnail(user: Uploader, { mimeType, thumbnailLink, name }: DriveFile) {
  if (!thumbnailLink || !toFileTypeData(mimeType).hasThumbnail) return undefined;
  const { url } = await uploadThumbnail(user, thumbnailLink, name);
  return url;
}
