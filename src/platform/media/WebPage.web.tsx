import { type ReactNode, useEffect, useRef } from 'react';
import { View } from 'react-native';
import type { WebPageProps } from './WebPage';

const speaker = 'window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(text, "*") };';

const withScript = (html: string, script: string) =>
  `<script>${speaker}</script>${html}<script>${script.replaceAll('</', '<\\/')}</script>`;

/** Browsers run no `script` in a page of another site, and let nobody choose the `userAgent`. */
export function WebPage({ page, script = '', onMessage, style }: WebPageProps): ReactNode {
  const frame = useRef<HTMLIFrameElement>(null);
  useEffect(() => {
    const hear = ({ source, data }: MessageEvent<unknown>) => {
      if (source && source === frame.current?.contentWindow && typeof data === 'string') onMessage?.(data);
    };
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, [onMessage]);

  const isShown = 'html' in page || /^https?:\/\//i.test(page.address);
  return (
    <View style={style}>
      {isShown && (
        <iframe
          ref={frame}
          title="Página"
          // The app's database needs an isolated page (COOP and COEP). In one, a foreign page stays blank without this.
          {...{ credentialless: true }}
          // Scripts in a text, be it ours or a chapter's, must not reach what the app's own page stores.
          {...('html' in page
            ? { srcDoc: withScript(page.html, script), sandbox: 'allow-scripts' }
            : { src: page.address })}
          allow="autoplay; fullscreen; encrypted-media"
          style={{ width: '100%', height: '100%', border: 0 }}
        />
      )}
    </View>
  );
}
