/** Where a banner leads. What cannot be read leads nowhere. */
export function parseOperationAdDataJson(data?: string): { url?: string; title?: string } {
  const { url, title } = recordIn(data ?? '');
  return { url: textIn(url), title: textIn(title) };
}

function recordIn(json: string): Record<string, unknown> {
  try {
    return Object(JSON.parse(json));
  } catch {
    return {};
  }
}

function textIn(value: unknown): string | undefined {
  return value === undefined || value === null ? undefined : String(value);
}
