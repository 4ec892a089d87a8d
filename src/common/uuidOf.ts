import { md5 } from 'js-md5';

/** Always the same for one text, on each device and at each press, as a version-4 UUID. */
export const uuidOf = (text: string) => md5(text).replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12})$/, '$1-$2-4$3-a$4-$5');
