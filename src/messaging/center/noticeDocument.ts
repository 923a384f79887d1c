import { INK } from '../../ui/palette';

/**
 * A page around the text of a notice. It tells the app how high the text is, and which link in it was
 * pressed. That script has begun when the policy comes into force, and is the only one that runs: one in the
 * notice could post links without a press, and so lead the app about.
 */
export function noticeDocument(content: string): string {
  return `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<script>${BRIDGE}</script>
<meta http-equiv="Content-Security-Policy" content="${POLICY}">
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>
  body { display: flow-root; margin: 0; color: ${INK.text}; font: 15px/1.65 system-ui, sans-serif;
    overflow-wrap: anywhere; }
  p, ul, ol { margin: 0 0 12px; }
  ul, ol { padding-left: 18px; }
  li { margin-bottom: 6px; }
  a { color: ${INK.link}; text-decoration: none; }
  img, video, table { max-width: 100%; height: auto; }
</style>
</head>
<body>${content.replace(A_REFRESH, '<wbr')}</body>
</html>`;
}

/** It could lead to another page by itself. What stands in its place does nothing. */
const A_REFRESH = /<meta\b/gi;

/** A page within the notice, or one that a form of it leads to, would bring scripts of its own. */
const POLICY = "script-src 'none'; frame-src 'none'; object-src 'none'; form-action 'none'";

const BRIDGE = `(function () {
  function post(message) { window.ReactNativeWebView.postMessage(JSON.stringify(message)); }
  function tellHeight() { post({ height: Math.ceil(document.body.getBoundingClientRect().height) }); }
  document.addEventListener('DOMContentLoaded', function () {
    new ResizeObserver(tellHeight).observe(document.body);
  });
  document.addEventListener('click', function (event) {
    var link = event.target.closest('a[href]');
    if (!link) return;
    event.preventDefault();
    var address = link.getAttribute('href');
    if (address.charAt(0) !== '#') post({ link: address });
  }, true);
})();`;
