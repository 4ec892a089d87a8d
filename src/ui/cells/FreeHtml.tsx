import type { HtmlStyles } from '@/kit/html/defaultHtmlStyles';
import { HtmlRenderer } from '@/kit/html/HtmlRenderer';
import type { CellLook } from './CellLook';

/** HTML that nobody marks, each tag in its own style on every system. */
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
