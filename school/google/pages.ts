import { html } from 'hono/html';

const page = (title: string, body: unknown) => html`<!doctype html>
<html lang="pt-BR">
  <head>
    <meta charset="utf-8">
    <meta name="viewport" content="width=device-width">
    <title>${title}</title>
    <style>
      body { font: 18px/1.5 sans-serif; margin: 10vh auto; max-width: 480px; padding: 0 24px; text-align: center }
      a { border: 1px solid; border-radius: 24px; display: inline-block; margin: 8px; padding: 10px 24px }
    </style>
  </head>
  <body>${body}</body>
</html>`;

/** Asks for consent in Google's place. The next page replaces this one in the history, or it could not close itself. */
export const consentPage = (accepted: string, refused: string) =>
  page(
    'Acesso ao Google Drive',
    html`<h1>Orvana quer ver os seus arquivos do Google Drive</h1>
      <p>Esta página da escola local faz o papel do Google.</p>
      <a href="${accepted}">Permitir</a><a href="${refused}">Recusar</a>
      <script>
        for (const link of document.links) {
          link.onclick = () => { location.replace(link.href); return false; };
        }
      </script>`,
  );

/** Leads back to the app: to its tab in this browser, and on a phone to the app itself. */
export const returnPage = (address: string) =>
  page(
    'De volta ao aplicativo',
    html`<p>Pronto! Você já pode fechar esta página.</p>
      <a href="${address}">Voltar ao aplicativo</a>
      <script>
        const link = document.links[0];
        const tab = new BroadcastChannel('links');
        const leave = setTimeout(() => location.replace(link.href), 500);
        tab.onmessage = () => { clearTimeout(leave); link.remove(); close(); };
        tab.postMessage(link.href);
      </script>`,
  );
