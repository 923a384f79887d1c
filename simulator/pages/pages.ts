import { Hono } from 'hono';
import { drawIcon } from './drawIcon';
import { FACE_CHECK_PAGE } from './faceCheckPage';
import { PAGE_TEXTS, type PageText } from './pageTexts';
import { pdfFile } from './pdfFile';
import { wordFile } from './wordFile';

/** The web pages that the app opens: legal texts, help, and the targets of its network probe. */
export const pages = new Hono();

for (const [path, text] of Object.entries(PAGE_TEXTS)) {
  pages.get(path, (context) => context.html(pageOf(text)));
}

pages.get('/faceCheck', (context) => context.html(FACE_CHECK_PAGE));

pages.get('/theme/v1/h5/protocol/video/:name', (context) =>
  context.body('#EXTM3U\n#EXT-X-ENDLIST\n', 200, {
    'Content-Type': 'application/vnd.apple.mpegurl',
  }),
);

/** The letters that merchants print and sign. */
pages.get('/theme/v1/h5/protocol/:name{.+\\.docx?}', (context) => {
  const [heading = ''] = context.req.param('name').split(/V\d|\./);
  const paragraphs = [
    '商户名称：__________',
    '本人确认以上信息属实，并同意办理。',
    '签字：__________',
  ];
  return context.body(wordFile(heading, paragraphs), 200, { 'Content-Type': 'application/msword' });
});

/** "电子保单-8010.pdf": what it is, and whom or what it is about. */
pages.get('/documents/:name{.+\\.pdf}', (context) => {
  const [heading = '', subject = ''] = context.req.param('name').slice(0, -4).split('-');
  const lines = [subject, '本文件由平台出具，与纸质文件具有同等效力。'];
  return context.body(pdfFile(heading, lines), 200, { 'Content-Type': 'application/pdf' });
});

pages.get('/favicon.ico', (context) => context.body(null, 204));
pages.get('/generate_204', (context) => context.body(null, 204));

/** "soup-e8590c.png?w=750&h=400&words=…": an icon, white on a colour, in the size that is asked for. */
pages.get('/pictures/:name{[a-z0-9-]+-[0-9a-f]{6}\\.png}', async (context) => {
  const [, icon = '', colour = ''] = /^(.+)-(.{6})\.png$/.exec(context.req.param('name')) ?? [];
  const side = (name: string) => Math.min(Number(context.req.query(name)) || 360, 2000);
  const words = context.req.query('words');
  const png = await drawIcon(icon, colour, { width: side('w'), height: side('h'), words });
  return png ? context.body(png, 200, { 'Content-Type': 'image/png' }) : context.notFound();
});

const pageOf = ({ title, intro, sections }: PageText) => `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>
  body { margin: 0; padding: 20px 16px 40px; color: #1f2329; background: #fff;
    font: 15px/1.75 system-ui, "PingFang SC", "Noto Sans CJK SC", sans-serif; }
  h1 { font-size: 20px; line-height: 1.4; margin: 0 0 12px; }
  h2 { font-size: 16px; margin: 24px 0 4px; }
  p { margin: 6px 0; }
  .intro { color: #646a73; }
  a { color: #1677ff; }
</style>
</head>
<body>
<h1>${title}</h1>
<p class="intro">${intro}</p>
${sections.map(([heading, ...paragraphs]) => `<h2>${heading}</h2>${paragraphs.map((text) => `<p>${text}</p>`).join('')}`).join('\n')}
<script>${REPORT_CLICKS}</script>
</body>
</html>`;

/** In a browser the app cannot look into a framed page, so the page itself reports these links. */
const REPORT_CLICKS = `
addEventListener('click', (event) => {
  const link = event.target.closest('a[href]');
  if (!link || parent === window) return;
  const type = /^tel:/i.test(link.href) ? 'tel' : /\\.(mp4|mov|m3u8)([?#]|$)/i.test(link.href) && 'media';
  if (!type) return;
  event.preventDefault();
  parent.postMessage(JSON.stringify({ type, url: link.href }), '*');
}, true);
`;
