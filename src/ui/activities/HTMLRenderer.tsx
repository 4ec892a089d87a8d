import { HtmlRenderer } from '@/kit/html/HtmlRenderer';

interface HTMLRendererProps {
  /** HTML, as a teacher wrote it. */
  content: string;
  useNativeRenderer?: boolean;
}

export const HTMLRenderer = ({ content, useNativeRenderer }: HTMLRendererProps) => (
  <HtmlRenderer html={content} useNativeRenderer={useNativeRenderer} />
);
