import type { HtmlStyles } from '@/kit/html/defaultHtmlStyles';
import { HtmlRenderer } from '@/kit/html/HtmlRenderer';
import type { CellLook } from './CellLook';

/** HTML that can't be highlighted. On Android, `useNativeRenderer` would ignore all of `htmlStyles` but `p`. */
export const FreeHtml = ({ html, look, htmlStyles }: { html: string; look: CellLook; htmlStyles?: HtmlStyles }) => (
  <HtmlRenderer
    html={html}
    htmlStyles={htmlStyles}
    scale={look.scale}
    primaryColor={look.primaryColor}
    linkColor={look.primaryColor}
    useNativeRenderer={false}
  />
);
