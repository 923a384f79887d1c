/**
 * The provider's page for a face check. In place of a camera it has two buttons. It ends as the real one
 * does, by going to the callback; an app in a browser cannot stop a framed page on its way there, so
 * there the page only says where it would go.
 */
export const FACE_CHECK_PAGE = `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>人脸核身</title>
<style>
  body { margin: 0; padding: 48px 24px; color: #1f2329; background: #fff; text-align: center;
    font: 16px/1.6 system-ui, "PingFang SC", "Noto Sans CJK SC", sans-serif; }
  .face { width: 180px; height: 180px; margin: 0 auto 24px; border: 4px solid #b8d4ff;
    border-radius: 50%; font-size: 88px; line-height: 172px; }
  button { display: block; width: 100%; height: 48px; margin-top: 16px; border: 1px solid #2b7cff;
    border-radius: 24px; color: #2b7cff; background: #fff; font: inherit; }
  button.passed { color: #fff; background: #2b7cff; }
</style>
</head>
<body>
<div class="face">🙂</div>
<p>请正对镜头，保持光线充足</p>
<button class="passed" data-code="0">通过</button>
<button data-code="1">不通过</button>
<script>
const page = new URLSearchParams(location.search);
addEventListener('click', ({ target }) => {
  const { code } = target.dataset;
  if (!code) return;
  const end = new URL(page.get('url'));
  end.searchParams.set('code', code);
  end.searchParams.set('orderNo', page.get('orderNo'));
  if (parent === window) location.href = end;
  else parent.postMessage(JSON.stringify({ type: 'faceid_location', url: end.href }), '*');
});
</script>
</body>
</html>`;
