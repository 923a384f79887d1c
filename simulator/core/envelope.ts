import { settings } from '../../src/settings';
import type { Fields } from './call';
import { md5 } from './cipher';
import { Refusal } from './refusal';

/** The business fields of a call, and the shop and the phone that its envelope names. */
export interface Opened {
  data: Fields;
  supplierId?: string;
  deviceId?: string;
}

/** Opens a signed call, or refuses it. */
export async function readEnvelope(request: Request): Promise<Opened> {
  const fields = await readFields(request);
  const { supplierId, sign, ...others } = fields;
  for (const name of SIGNED_FIELDS) {
    if (typeof others[name] !== 'string') throw new Refusal(`缺少参数 ${name}`);
  }
  const { app_version, client_type, data, device_id, time } = others as Record<string, string>;
  if (client_type !== '1') throw new Refusal('未知的客户端类型');
  if (!/^\d{1,10}$/.test(time ?? '')) throw new Refusal('请求时间有误');
  const key = settings.keys.requestSigning;
  if (sign !== md5(`${app_version}${client_type}${data}${device_id}${time}${key}`)) {
    throw new Refusal('签名错误');
  }
  return {
    data: recordOf(data ?? ''),
    supplierId: typeof supplierId === 'string' ? supplierId : undefined,
    deviceId: device_id,
  };
}

/** Opens a call without an envelope: the fields of its query and its body are the business fields. */
export async function readPlain(request: Request): Promise<Opened> {
  return { data: await readFields(request) };
}

async function readFields(request: Request): Promise<Fields> {
  const query = Object.fromEntries(new URL(request.url).searchParams);
  return { ...query, ...(await readBody(request)) };
}

async function readBody(request: Request): Promise<Fields> {
  const type = request.headers.get('content-type') ?? '';
  if (type.startsWith('multipart/form-data')) {
    return { file: (await request.formData()).getAll('file')[0] };
  }
  const body = await request.text();
  if (!body) return {};
  if (type.startsWith('application/x-www-form-urlencoded')) {
    return Object.fromEntries(new URLSearchParams(body));
  }
  if (type.startsWith('application/json')) return recordOf(body);
  throw new Refusal(`不支持的内容类型 ${type}`);
}

const SIGNED_FIELDS = ['app_version', 'client_type', 'data', 'device_id', 'time'];

function recordOf(json: string): Fields {
  let value: unknown;
  try {
    value = JSON.parse(json);
  } catch {
    throw new Refusal('参数不是有效的 JSON');
  }
  if (typeof value !== 'object' || value === null || Array.isArray(value)) {
    throw new Refusal('参数格式错误');
  }
  return value as Fields;
}
