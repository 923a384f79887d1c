import { settings } from '../src/settings';
import { md5 } from './cipher';
import { type Opened, Refusal } from './operation';

/** Opens a signed call, or refuses it. */
export async function openEnvelope(request: Request): Promise<Opened> {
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
  };
}

/** Opens a call that comes without an envelope: its fields are the business fields. */
export async function openPlain(request: Request): Promise<Opened> {
  return { data: await readFields(request) };
}

async function readFields(request: Request): Promise<Record<string, unknown>> {
  if (request.method === 'GET') return Object.fromEntries(new URL(request.url).searchParams);
  const type = request.headers.get('content-type') ?? '';
  const body = await request.text();
  if (type.startsWith('application/x-www-form-urlencoded')) {
    return Object.fromEntries(new URLSearchParams(body));
  }
  if (type.startsWith('application/json')) return recordOf(body);
  throw new Refusal(`不支持的内容类型 ${type}`);
}

const SIGNED_FIELDS = ['app_version', 'client_type', 'data', 'device_id', 'time'];

function recordOf(json: string): Record<string, unknown> {
  let value: unknown;
  try {
    value = JSON.parse(json);
  } catch {
    throw new Refusal('参数不是有效的 JSON');
  }
  if (typeof value !== 'object' || value === null || Array.isArray(value)) {
    throw new Refusal('参数格式错误');
  }
  return value as Record<string, unknown>;
}
