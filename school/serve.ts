/*
 * Puts the school's services and, if a folder is given, the built page behind one HTTP server on
 * the loopback address. Paths that match `school.paths` go to the school and the rest to the page;
 * without a page the school gets them all. Run directly, it takes its settings from the
 * environment and the command line, prints the sample accounts and codes, and closes on a signal.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { getRequestListener } from '@hono/node-server';

import { buildSchool } from './build';
import { BrokenLine } from './control';
import { pageFiles } from './pageFiles';
import { createSchool } from './service';
import { samplePassword } from './state/people';

type Options = {
  /** 0 takes any free port. */
  port: number;
  /** Where the built page lies. Without it only the services answer. */
  pageFolder?: string;
  stateFile?: string;
};

/** Starts the school, and the app's page with it, for this machine only. */
export const serve = async ({ port, pageFolder, stateFile }: Options) => {
  const school = createSchool({ stateFile });
  const page = pageFolder === undefined ? null : pageFiles(pageFolder);

  const listener = getRequestListener(async (request, { incoming }) => {
    const isForSchool = school.paths.test(new URL(request.url).pathname);
    try {
      return await (page && !isForSchool ? page(request) : school.fetch(request));
    } catch (error) {
      // A `BrokenLine` was asked for through `control`, so it is not reported as an error.
      if (!(error instanceof BrokenLine)) console.error(error);
      // With the socket gone the client sees a broken connection; the 500 below only gives the
      // listener something to return.
      incoming.socket?.destroy();
      return new Response(null, { status: 500 });
    }
  });
  const server = createServer(listener);

  await new Promise<void>((resolve, reject) => {
    server.once('listening', resolve);
    server.once('error', (error: NodeJS.ErrnoException) =>
      reject(
        error.code === 'EADDRINUSE' ? new Error(`A porta ${port} já está em uso. Escolha outra com PORT=…`) : error,
      ),
    );
    server.listen(port, '127.0.0.1');
  });

  // With port 0 the system chooses, so the real port is known only after listening has begun.
  const { port: taken } = server.address() as AddressInfo;
  return {
    address: `http://localhost:${taken}`,
    accounts: school.accounts,
    examples: school.examples,
    codes: school.codes,
    control: school.control,
    state: school.state,
    close: () =>
      new Promise<void>((resolve) => {
        server.close(() => resolve());
        // `close` waits for open connections, and one kept alive would hold it back.
        server.closeAllConnections();
      }),
  };
};

const open = async () => {
  // What is wrong in the sample stops the start here, and no picture waits to be drawn later.
  buildSchool();
  return serve({
    port: Number(process.env.PORT ?? 4000),
    pageFolder: process.argv[2],
    stateFile: process.env.SCHOOL_STATE,
  });
};

if (require.main === module) {
  open()
    .then(({ address, examples, codes, close }) => {
      const list = (lines: typeof examples) =>
        lines.map(({ name, about }) => `  ${name.padEnd(8)} ${about}`).join('\n');
      console.log(`A escola está aberta em ${address}`);
      console.log(`\nContas, todas com a senha ${samplePassword}:\n\n${list(examples)}`);
      console.log(`\nCódigos de ativação:\n\n${list(codes)}`);
      const goodbye = () => close().then(() => console.log('\nA escola fechou. Até logo!'));
      // `once` restores the default afterwards, so a second Ctrl+C ends the process even if
      // closing hangs.
      for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, goodbye);
    })
    .catch((error: Error) => {
      console.error(error.message);
      process.exitCode = 1;
    });
}
