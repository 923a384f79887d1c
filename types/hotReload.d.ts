/** Present while `npm start` serves the page. */
interface ImportMeta {
  readonly hot?: { on: (event: 'vite:beforeFullReload', listener: () => void) => void };
}
