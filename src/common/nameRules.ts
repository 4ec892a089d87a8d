import { removeAccents } from './stringUtils';

/** A first name of two letters or more, one blank, then letters, blanks and hyphens. */
export const isFullNameValid = (name: string) => /^[a-z][a-z-]+ [a-z -]+$/i.test(removeAccents(name));

export const isUsernameValid = (username: string) => /^[a-z][a-z\d]{3,499}$/i.test(username);
