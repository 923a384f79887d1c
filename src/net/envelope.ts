/*
 * Wraps business fields for signed requests, as an object for POST and as a query string for GET.
 * Either way the fields are turned into JSON once, and `signed` adds version, device id, time and
 * signature to that same text, so what is sent is what was signed. Version and device id are read
 * from the phone after consent and then kept while the app runs.
 */
import { readUniqueId, readVersionName } from '../platform/deviceInfo';
import { isPrivacyConsentAgreedSync } from '../session/consent';
import { settings } from '../settings';
import { md5Hex } from '../util/bytes';
import { percentEncode } from '../util/percentEncode';
import { textOf } from '../util/text';

/**
 * Stands in for the real version before consent, and when the phone gives none.
 */
export const APP_SHORT_VERSION = '2.3.6';
const UNKNOWN_DEVICE = 'rn_unknown_device';
const CLIENT_TYPE = '1';

/** What every signed POST carries, in this order. */
export interface SignedRequestEnvelope {
  app_version: string;
  device_id: string;
  /** The current shop, where one is known. */
  supplierId?: string;
  client_type: string;
  /** Whole seconds since 1970. */
  time: string;
  /** The business fields as JSON text. */
  data: string;
  sign: string;
}

type Fields = Readonly<Record<string, unknown>>;

export function buildPostParams(
  body: Fields,
  extra: { supplierId?: unknown } = {},
): SignedRequestEnvelope {
  const { version, deviceId, time, data, sign } = signed(JSON.stringify(body));
  // A blank id trims to an empty text, and the spread below then adds no field at all.
  const supplierId = textOf(extra.supplierId).trim();
  return {
    app_version: version,
    device_id: deviceId,
    ...(supplierId && { supplierId }),
    client_type: CLIENT_TYPE,
    time,
    data,
    sign,
  };
}

/** The query of a signed GET, its data sorted by name at every depth. */
export function buildGetQuery(data: Fields = {}): string {
  // Sorting has to come before serializing, because the signature covers the JSON text.
  return buildGetQueryInsertionOrder(sortKeysDeepForGetSign(data) as Fields);
}

export function buildGetQueryInsertionOrder(fields: Fields): string {
  const { version, deviceId, time, data, sign } = signed(JSON.stringify(fields));
  return (
    `?app_version=${version}&client_type=${CLIENT_TYPE}&device_id=${deviceId}` +
    `&time=${time}&data=${percentEncode(data)}&sign=${sign}`
  );
}

let knownVersion: string | undefined;

export function getRuntimeAppShortVersion(): string {
  // Returns without filling `knownVersion`, so the real version is still read once consent is
  // given.
  if (!isPrivacyConsentAgreedSync()) return APP_SHORT_VERSION;
  knownVersion ??= readTrimmed(readVersionName) || APP_SHORT_VERSION;
  return knownVersion;
}

let knownDeviceId: string | undefined;

/** Empty until the user agreed to the privacy policy. */
export function getAppDeviceId(): string {
  if (!isPrivacyConsentAgreedSync()) return '';
  // The fallback is kept as well: after one failed read the phone is not asked again.
  knownDeviceId ??= readTrimmed(readUniqueId) || UNKNOWN_DEVICE;
  return knownDeviceId;
}

function readTrimmed(read: () => string): string {
  try {
    return textOf(read()).trim();
  } catch {
    // Empty text makes the `||` of the callers choose their fallback.
    return '';
  }
}

function signed(data: string) {
  const version = getRuntimeAppShortVersion();
  const deviceId = getAppDeviceId();
  const time = String(Math.floor(Date.now() / 1000));
  // The order of the parts is fixed, since another order gives another signature. `time` is
  // returned with it so that the envelope carries the very second that was signed.
  const text = version + CLIENT_TYPE + data + deviceId + time + settings.keys.requestSigning;
  return { version, deviceId, time, data, sign: md5Hex(text) };
}

function sortKeysDeepForGetSign(value: unknown): unknown {
  // Arrays keep their order; only the objects inside them are sorted.
  if (Array.isArray(value)) return value.map(sortKeysDeepForGetSign);
  if (typeof value !== 'object' || value === null) return value;
  // Sorts by UTF-16 code units, so "B" comes before "a".
  const names = Object.keys(value).sort();
  return Object.fromEntries(
    names.map((name) => [name, sortKeysDeepForGetSign((value as Fields)[name])]),
  );
}
