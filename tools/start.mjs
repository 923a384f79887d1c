/** `npm start`: the app in the browser, with the platform's services played beside it. */
import { install } from './install.mjs';

await install();
const { createServer } = await import('vite');
const server = await createServer();
try {
  await server.listen();
} catch (error) {
  console.error(`${error.message}\nAnother port may be free: PORT=8090 npm start`);
  process.exit(1);
}

const { ACCOUNTS_HELP } = await server.ssrLoadModule('/simulator/accountsHelp.ts');
const address = server.resolvedUrls.local[0].replace('127.0.0.1', 'localhost');
console.log(`\nThe merchant app is at ${address}\n`);
console.log(ACCOUNTS_HELP);
