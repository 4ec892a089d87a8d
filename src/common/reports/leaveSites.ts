import { outsideAddresses } from '../settings';

const withScheme = /\b([a-z][\w+.-]*:\/\/)([^\s"?#]*)[^\s"]*/gi;
/** People type addresses without a scheme. */
const withoutScheme = /^\s*(?:\/\/)?((?:[\w-]+\.)+[a-z]{2,})(?:[/?#]\S*)\s*$/i;
/** Paths without a site, by which push notices name screens of the app. */
const inApp = /^(\/[^\s?#]*)[?#]\S*$/;

const appOrigins = ['tavrin:/', outsideAddresses.webAppURL];
/** Paths that events and reports may contain: they name chapters, activities and printed codes, and sign nobody in. */
const appPaths =
  /^\/(?:(?:syllabus|chapter(?:-v2|-codes?)?|homeworks|exercise)(?:\/[\w,.-]*)*|[a-z][a-z\d]{3}(?:\d\d)?)$/i;

const isAppLink = (address: string) =>
  appOrigins.some((origin) => address.startsWith(origin) && appPaths.test(address.slice(origin.length)));

/**
 * Cuts each address in a text down to its site: whoever has the rest may open a meeting, a file or an account. Links
 * into the app keep their path.
 */
export const leaveSites = (text: string): string =>
  text
    .replace(withoutScheme, '$1')
    .replace(inApp, '$1')
    .replace(withScheme, (_, scheme: string, rest: string) =>
      isAppLink(scheme + rest) ? scheme + rest : scheme + rest.replace(/\/.*/s, '').replace(/.*@/, ''),
    );
