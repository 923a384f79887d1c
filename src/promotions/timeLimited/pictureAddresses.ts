import { firstPicture } from '../../api/goods/goodsImageFields';
import { DOMAINS } from '../../net/domains';
import { settings } from '../../settings';
import { isRemoteHttpUrl } from '../../util/text';

/** Where a picture may be found, the likeliest first, whatever form it was stored in. */
export function buildTimePromoThumbUriCandidates(
  ...pictures: readonly (string | undefined)[]
): string[] {
  const places = pictures
    .map(firstPicture)
    .flatMap((picture) => [
      resolveGoodsDisplayImageUri(picture),
      /^\/[^/]/.test(picture) ? settings.pictureHost + picture : undefined,
      withOtherProtocol(picture),
    ]);
  return expandGoodsThumbUriCandidates(places.flatMap((place) => place ?? []));
}

/** An address, a path on the goods service, or the name of a file among the platform's pictures. */
export function resolveGoodsDisplayImageUri(stored: string): string | undefined {
  const picture = firstPicture(stored);
  if (!picture || isRemoteHttpUrl(picture)) return picture || undefined;
  if (picture.startsWith('//')) return `https:${picture}`;
  return picture.startsWith('/')
    ? DOMAINS.goods_ic + picture
    : `${settings.pictureHost}/${picture}`;
}

/** Pictures wander between two hosts: what one has lost, the other may still have. */
export function expandGoodsThumbUriCandidates(addresses: readonly string[]): string[] {
  const [merchantLabel = ''] = hostAndPath(DOMAINS.goods_ic).host.split(/[.:]/);
  const pictureHost = hostAndPath(settings.pictureHost).host;
  const twins = addresses.flatMap((address) => {
    const { host, path } = hostAndPath(address);
    return [
      ...(host.includes(merchantLabel) ? [settings.pictureHost + path] : []),
      ...(host.includes(pictureHost) ? [DOMAINS.goods_ic + path] : []),
    ];
  });
  return [...new Set([...addresses, ...twins])];
}

/** What the phone's picture loader is given: some hosts only answer what looks like a browser. */
export function buildTimePromoImageSourceAttempts(addresses: readonly string[]): ImageAttempt[] {
  return [...new Set(addresses)]
    .map(encodeHttpImageUriForRn)
    .flatMap((uri) => [{ uri }, { uri, headers: IMAGE_REQUEST_HEADERS }]);
}

interface ImageAttempt {
  uri: string;
  headers?: Record<string, string>;
}

const IMAGE_REQUEST_HEADERS = {
  'User-Agent':
    'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148',
  Accept: 'image/webp,image/*,*/*;q=0.8',
};

/** File names may be Chinese, which the phone does not send by itself. */
function encodeHttpImageUriForRn(address: string): string {
  if (!/[\u0080-\uffff]/.test(address)) return address;
  try {
    return encodeURI(address);
  } catch {
    return address;
  }
}

function withOtherProtocol(address: string): string | undefined {
  if (!isRemoteHttpUrl(address)) return undefined;
  return address.replace(/^http(s?)/i, (_, s) => (s ? 'http' : 'https'));
}

function hostAndPath(address: string): { host: string; path: string } {
  const [, host = '', path = ''] = /^https?:\/\/([^/?#]+)(.*)$/is.exec(address) ?? [];
  return { host, path };
}
