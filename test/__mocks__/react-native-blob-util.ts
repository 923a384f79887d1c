/** A phone that keeps every file it is given, and has a viewer for each. */
export default {
  fs: {
    dirs: { CacheDir: '/cache' },
    writeFile: async () => {},
    ls: async (): Promise<string[]> => [],
    stat: async (_path: string) => ({ size: 0 }),
    unlink: async (_path: string) => {},
  },
  android: { actionViewIntent: async () => true },
};
