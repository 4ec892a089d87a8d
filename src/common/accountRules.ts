import { distance } from 'fastest-levenshtein';
import { removeAccents } from './stringUtils';

const email =
  /^(?:[^<>()[\].,;:@\\"\s]+(?:\.[^<>()[\].,;:@\\"\s]+)*|".+")@(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[a-z\d-]+\.)+[a-z]{2,})$/;
export const isEmailValid = (text: string) => email.test(text.toLowerCase());

const webmailDomains = ['gmail.com', 'hotmail.com', 'uol.com.br'];
const domainCorrections: Record<string, string> = { 'hotmail.com.br': 'hotmail.com' };

export function getEmailTypoSuggestion(text: string): string | null {
  const [name, domain] = text.split('@');
  if (domain === undefined) return null;
  for (const candidate of webmailDomains) {
    const typos = distance(domain, candidate);
    if (typos === 1 || typos === 2) return `${name}@${candidate}`;
    if (domainCorrections[domain]) return `${name}@${domainCorrections[domain]}`;
  }
  return null;
}

export function getPasswordValidity(text?: string | null): { isValid: boolean; errorMessage: string | null } {
  if (!text) return { isValid: false, errorMessage: 'Sua senha não pode ser vazia' };
  if (text.length < 8) return { isValid: false, errorMessage: 'Sua senha deve ter pelo menos 8 caracteres' };
  return { isValid: true, errorMessage: null };
}

/** An apostrophe between two letters: a straight one, or the curved one that iPhones write. */
const apostropheInName = /\b['’]\b/g;

/** A first name of two letters or more, one blank, then letters, blanks and hyphens. */
export const isFullNameValid = (name: string) =>
  /^[a-z][a-z-]+ [a-z -]+$/i.test(removeAccents(name).replace(apostropheInName, ''));

export const isUsernameValid = (username: string) => /^[a-z][a-z\d]{3,499}$/i.test(username);
