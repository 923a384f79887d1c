import { AGREEMENT_CHAPTERS, type Chapter } from './agreementChapters';

const chapters = AGREEMENT_CHAPTERS.map((chapter, index) => ({ ...chapter, number: index + 1 }));

/** The agreement with the payment firm, as a page that needs nothing from outside. */
export const KUAIQIAN_MERCHANT_SERVICE_AGREEMENT_HTML = `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=2">
<title>快钱商户服务协议</title>
<meta name="description" content="快钱与商户之间的支付服务协议">
<style>
  body { margin: 0; background: #f5f7fa; color: #1f2733;
    font: 15px/1.75 system-ui, "PingFang SC", "Noto Sans CJK SC", sans-serif; }
  main { box-sizing: border-box; max-width: 880px; margin: 16px auto; padding: 24px 32px 40px;
    border-radius: 12px; background: #fff; }
  h1 { margin: 0 0 8px; font-size: 22px; }
  h2 { margin: 32px 0 8px; font-size: 17px; }
  p { margin: 8px 0; }
  a { color: #2b7cff; text-decoration: none; }
  .grid { display: grid; grid-template-columns: 1fr 1fr; gap: 8px 24px; }
  .fact, .card, nav, .box { padding: 12px 16px; border-radius: 6px; background: #f5f7fa; }
  .fact span { display: block; color: #666; font-size: 13px; }
  nav a { display: block; padding: 8px 0; }
  table { width: 100%; border-collapse: collapse; }
  th, td { padding: 8px; border: 1px solid #eceef2; text-align: left; vertical-align: top; }
  th { width: 7em; font-weight: 600; }
  .warning { background: #fff8e6; }
  .brand { background: #eef5ff; }
  @media (max-width: 680px) {
    main { margin: 0; padding: 16px 16px 32px; border-radius: 0; }
    .grid { grid-template-columns: 1fr; }
  }
  @media print {
    body { background: #fff; }
    main { margin: 0; padding: 0; }
    nav { display: none; }
  }
</style>
</head>
<body>
<main>
<h1>快钱商户服务协议</h1>
<p>本协议由快钱与申请开通结算账户的商户签订，自申请通过审核之日起按 1.0 版（示范文本）执行。</p>
<div class="grid">
${fact('文件版本', '1.0（示范文本）')}
${fact('更新日期', '2026 年 1 月 1 日')}
${fact('适用范围', '平台上的餐饮商户')}
${fact('结算周期', '次一工作日')}
</div>
<h2 id="parties">协议主体</h2>
<table>
<tr><th>甲方（快钱）</th><td>[公司名称]<br>[注册地址]<br>[联系方式]</td></tr>
<tr><th>乙方（商户）</th><td>[主体名称]<br>[统一社会信用代码]<br>[法定代表人或经营者]</td></tr>
</table>
<h2 id="recitals">鉴于</h2>
<ol>
<li>甲方依法取得支付业务许可，能够提供收款与结算服务。</li>
<li>乙方在平台经营店铺，需要收取顾客支付的货款。</li>
<li>双方在平等、自愿的基础上达成以下约定。</li>
</ol>
<nav>
<strong>章节目录</strong>
<div class="grid">
${chapters.map(({ number, heading, listedAs = heading }) => `<a href="#c${number}">${listedAs}</a>`).join('\n')}
<a href="#sign">签署页</a>
</div>
</nav>
${chapters.map(chapterHtml).join('\n')}
<h2 id="sign">签署页</h2>
<div class="grid">
<div class="card"><strong>甲方（快钱）</strong>
<p>名称：[公司名称]</p><p>盖章或电子签名：[签章]</p><p>日期：[YYYY-MM-DD]</p></div>
<div class="card"><strong>乙方（商户）</strong>
<p>名称：[主体名称]</p><p>法定代表人或经营者：[姓名]</p><p>☑ 已在线阅读并同意本协议</p>
<p>签约时间：[YYYY-MM-DD HH:mm:ss，由系统记录]</p><p>签约网络地址与设备：[由系统记录]</p></div>
</div>
</main>
</body>
</html>`;

function fact(name: string, value: string): string {
  return `<div class="fact"><span>${name}</span>${value}</div>`;
}

function chapterHtml({ number, heading, clauses }: Chapter & { number: number }): string {
  const paragraphs = clauses.map(({ title, text, points = [], box }, index) => {
    const name = title ? `<strong>${title}</strong>　` : '';
    const list = points.map((point) => `<li>${point}</li>`).join('');
    const clause = `<p>${number}.${index + 1}　${name}${text}</p>${list && `<ul>${list}</ul>`}`;
    return box ? `<div class="box ${box}">${clause}</div>` : clause;
  });
  return `<h2 id="c${number}">${heading}</h2>\n${paragraphs.join('\n')}`;
}
