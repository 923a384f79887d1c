/** Lets the user enlarge a page, whatever its author thought of that. */
export const IN_APP_WEBVIEW_ENABLE_ZOOM_JS = `(function () {
  function allowZoom() {
    var viewport = document.querySelector('meta[name="viewport"]');
    if (!viewport) {
      if (!document.head) return;
      viewport = document.createElement('meta');
      viewport.setAttribute('name', 'viewport');
      document.head.appendChild(viewport);
    }
    viewport.setAttribute('content', 'width=device-width, initial-scale=1, minimum-scale=1, maximum-scale=5, user-scalable=yes');
  }
  allowZoom();
  document.addEventListener('DOMContentLoaded', allowZoom);
})();
true;`;

/**
 * Hands taps on phone numbers and videos to the app. A video goes by its full address, since the
 * app does not know the page that a relative one belongs to.
 */
export const IN_APP_WEBVIEW_CLICK_BRIDGE_JS = `(function () {
  if (window.__qivInAppWebBridge) return;
  window.__qivInAppWebBridge = true;
  document.addEventListener('click', function (event) {
    for (var element = event.target; element && element !== document; element = element.parentNode) {
      if (!element.tagName || element.tagName.toLowerCase() !== 'a') continue;
      var href = element.getAttribute('href') || element.href || '';
      var type = /^tel:/i.test(href) ? 'tel' : /\\.(mp4|mov|m3u8)(\\?|#|$)/i.test(href) ? 'media' : '';
      if (!type) continue;
      event.preventDefault();
      event.stopPropagation();
      var url = type === 'media' ? element.href || href : href;
      window.ReactNativeWebView.postMessage(JSON.stringify({ type: type, url: url }));
      return;
    }
  }, true);
})();
true;`;
