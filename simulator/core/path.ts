/** What the names in "/notice/{id}/read" stand for in a path; nothing when the path is another. */
export function readPath(template: string, path: string): Record<string, string> | undefined {
  const parts = path.split('/');
  const wanted = template.split('/');
  if (parts.length !== wanted.length) return undefined;

  const named: Record<string, string> = {};
  for (const [index, want] of wanted.entries()) {
    const part = parts[index] ?? '';
    const name = /^\{(\w+)\}$/.exec(want)?.[1];
    if (name && part) named[name] = decodeURIComponent(part);
    else if (part !== want) return undefined;
  }
  return named;
}
