import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import type { WebPageProps } from './webPageProps';

/**
 * A frame. Foreign pages run in a sandbox without the app's origin, so they reach neither its
 * storage nor its document. Scripts can only be put into HTML that the app itself shows; pages at
 * an address post their messages to the parent window by themselves.
 */
export function WebPage({ source, ref, ...page }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [visit, setVisit] = useState(0);
  useImperativeHandle(
    ref,
    () => ({
      reload: () => setVisit((earlier) => earlier + 1),
      run: (script) => frame.current?.contentWindow?.postMessage({ script }, '*'),
      takePress() {
        // The browser tells of any press, for some seconds. One on the page has given it the focus.
        const isPressed =
          navigator.userActivation.isActive && document.activeElement === frame.current;
        if (isPressed) frame.current?.blur();
        return isPressed;
      },
    }),
    [],
  );

  const address = 'uri' in source ? source.uri : '';
  const isPdf = address.startsWith('data:application/pdf');

  const receive = useEffectEvent(({ source: sender, data }: MessageEvent) => {
    if (sender === frame.current?.contentWindow) page.onMessage?.(String(data));
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => receive(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  const start = useEffectEvent(() => page.onLoadStart?.());
  const tellStatus = useEffectEvent((status: number) => {
    if (status >= 400) page.onHttpError?.(status);
  });
  const tellFailure = useEffectEvent((description: string) =>
    page.onError?.({ code: 0, description }),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: a reload asks again
  useEffect(() => {
    start();
    if (!/^https?:/i.test(address)) return;
    // A frame keeps silent about failures, so the page is asked for its state beside it.
    const question = new AbortController();
    fetch(address, { method: 'HEAD', mode: 'no-cors', signal: question.signal }).then(
      ({ status }) => tellStatus(status),
      (error: Error) => {
        if (!question.signal.aborted) tellFailure(error.message);
      },
    );
    return () => question.abort();
  }, [address, visit]);

  return (
    <iframe
      key={visit}
      ref={frame}
      title={page.accessibilityLabel ?? '网页'}
      {...('html' in source
        ? { srcDoc: withScripts(source, page.scriptBeforeLoad, page.scriptAfterLoad) }
        : { src: address })}
      sandbox={isPdf ? undefined : 'allow-scripts allow-forms'}
      allow={`autoplay; fullscreen${page.canLocate ? '; geolocation' : ''}`}
      onLoad={() => {
        page.onLoadEnd?.();
        if (address) page.onLocation?.(address);
      }}
      scrolling={page.isInset ? 'no' : undefined}
      style={{ flex: 1, border: 0, backgroundColor: page.isInset ? 'transparent' : '#FFF' }}
    />
  );
}

function withScripts(
  { html, baseUrl }: { html: string; baseUrl?: string },
  before = '',
  after = '',
): string {
  const base = document.createElement('base');
  // Without one, the links within the page would lead to the page of the app.
  base.href = baseUrl || 'about:srcdoc';
  return `${base.outerHTML}<script>${PORT}${before}</script>${html}<script>${after}</script>`;
}

/** Lets the page post texts to the app, and the app run scripts in the page. */
const PORT = `
window.ReactNativeWebView = { postMessage: function (text) { parent.postMessage(text, '*'); } };
addEventListener('message', function (event) {
  if (event.source === parent && event.data.script) (0, eval)(event.data.script);
});
`;
