import { exact, filledText, given, number, recordReader, textOrEmpty } from '../read';
import { type ApiRecord, asApiRecord, isApiRecord, strFromApi } from '../values';

export type OneClickPromotionPreview = ReturnType<typeof normalizeOneClickPromotionPreviewPayload>;

/** A poster as the service drew it, with the parts of which it was made. */
export function normalizeOneClickPromotionPreviewPayload(payload: unknown) {
  const root = previewRootOf(payload);
  const preview = readPreview(root.preview);
  return {
    poster_url: textOrEmpty('poster_url')(root),
    preview: Object.values(preview).some((part) => part !== undefined) ? preview : undefined,
    copy_text: filledText('copy_text')(root),
    share_path: sharePathOf(root),
  };
}

/** Where an element of the poster stands. */
export type LayoutSlot = ReturnType<typeof readSlot>;

const readSlot = recordReader({
  x: number('x'),
  y: number('y'),
  size: number('size'),
  color: filledText('color', 'textColor'),
  width: number('width'),
  height: number('height'),
});

const readTemplate = recordReader({
  id: (template) => {
    const id = number(exact('id'), exact('template_id'))(template);
    return id === undefined ? undefined : Math.trunc(id);
  },
  name: textOrEmpty('name', 'template_name'),
  code: textOrEmpty('code', 'template_code'),
});

const readPreview = recordReader({
  background_url: filledText('background_url'),
  layout: ({ layout }) =>
    mapOf(layout, (slot) => {
      const read = readSlot(slot);
      return read.x === undefined || read.y === undefined ? undefined : read;
    }),
  layers: ({ layers }) => mapOf(layers, (layer) => strFromApi(layer)?.trim()),
  template: ({ template }) => (isApiRecord(template) ? readTemplate(template) : undefined),
});

/** Every entry of which `read` makes something, by its name; nothing when there is none. */
function mapOf<T>(value: unknown, read: (entry: unknown) => T | undefined) {
  const entries = Object.entries(asApiRecord(value)).flatMap(([name, entry]) => {
    const found = read(entry);
    return found === undefined ? [] : [[name, found] as const];
  });
  return entries.length ? Object.fromEntries<T>(entries) : undefined;
}

function previewRootOf(payload: unknown): ApiRecord {
  const answer = asApiRecord(payload);
  const inner = asApiRecord(answer.data ?? answer.value);
  return !holdsPreview(answer) && holdsPreview(inner) ? inner : answer;
}

function holdsPreview(record: ApiRecord): boolean {
  return given('poster_url', 'preview', 'share_path')(record) !== undefined;
}

const SHARE_PATHS = ['share_path', 'mini_program_path', 'wx_path'];

/** The mini-program's page may stand at any depth. At the top, a `path` may be something else. */
function sharePathOf(root: ApiRecord): string | undefined {
  const preview = asApiRecord(root.preview);
  const path = textOrEmpty('path')(root);
  return (
    filledText(...SHARE_PATHS)(root) ??
    filledText(...SHARE_PATHS, 'path')(preview) ??
    filledText(...SHARE_PATHS, 'path')(asApiRecord(preview.layers)) ??
    (/pages\//i.test(path) ? path : undefined)
  );
}
