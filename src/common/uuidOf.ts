import { md5 } from 'js-md5';

/** The same text always gives the same version-4 UUID, on every device. */
export const uuidOf = (text: string) => md5(text).replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12})$/, '$1-$2-4$3-a$4-$5');
