import { smsCodesOf } from '../accounts/smsCodes';
import type { OpenCall } from '../core/call';
import { openMobile } from '../core/cipher';
import { readPlain } from '../core/envelope';
import { Refusal } from '../core/refusal';
import { SCHOOL, SEEDED_PASSWORD } from '../core/seeds';
import { service } from '../core/service';
import type { World } from '../core/world';
import type { Application } from './application';
import { applicationOf, applicationsOf, findApplication } from './applications';
import { reviewApplication, sessionOf } from './review';

const { get, post } = service('user_merchant', { access: 'open' });

/** How somebody without a login applies for a shop. */
export const applicationOperations = [
  post('/h5/captcha/get', sendCode, { read: readPlain }),
  get('/h5/captcha/get', sendCode, { read: readPlain }),

  post('/pub/commercial/settleInviteResolve', (call) => {
    const schools = INVITE_CODES[call.field('invite_code')];
    if (!schools) throw new Refusal('邀请码不存在，请核对后重试');
    return { schools };
  }),

  post('/pub/commercial/settleInfo', (call) => {
    if (call.data.captcha !== undefined) spendCode(call, 'application');
    const application = findApplication(call);
    return application && settleRecord(application, call.origin);
  }),

  post('/pub/commercial/settleSave', (call) => {
    const { mp: _, captcha: __, ...fields } = call.data;
    const application = 'type' in fields ? openApplication(call) : applicationFor(call);
    const page = PAGES.find((names) => names.some((name) => name in fields));
    const missing = page?.find((name) => !call.field(name).trim());
    if (missing) throw new Refusal(`缺少参数 ${missing}`);
    Object.assign(application.saved, fields, invitedSchool(fields));
    // What was judged before is no longer what stands there.
    if (page && application.auditStatus !== 1) {
      Object.assign(application, { stage: 2, auditStatus: undefined, reason: undefined });
    }
    return { id: application.id };
  }),

  post('/priv/commercial/settleAudit', (call) => {
    const application = applicationOf(call);
    if (call.field('id') !== String(application.id)) throw new Refusal('入驻申请不存在');
    if (application.auditStatus === 1) {
      throw new Refusal('该账号已审核通过', sessionOf(call.world, application));
    }
    const reasons = reviewApplication(call.world, application);
    return reasons.length > 0
      ? { can_pass: false, reasons }
      : { can_pass: true, ...sessionOf(call.world, application) };
  }),
];

/** What the pages for the store and for its qualifications save. */
const PAGES = [
  ['shop_name', 'address', 'service_tel', 'pic_list'],
  ['license_list', 'food_license_list', 'cert_img_info'],
];

function sendCode(call: OpenCall): void {
  const mobile = openMobile(call.data.mp);
  if (!mobile || call.data.mp !== call.data.mp_encryption) throw new Refusal('手机号有误');
  smsCodesOf(call).send(mobile);
}

function spendCode(call: OpenCall, purpose: string): void {
  const fault = smsCodesOf(call).spend(call.field('mp'), call.data.captcha, purpose);
  if (fault) throw new Refusal(fault);
}

/** Who begins anew goes on with the application that is there. */
function openApplication(call: OpenCall): Application {
  const { world } = call;
  const mobile = call.field('mp');
  if (!['2', '6'].includes(call.field('type'))) throw new Refusal('入驻类型有误');
  spendCode(call, 'new application');
  const known = findApplication(call);
  if (known?.auditStatus === 1) throw new Refusal('该账号已审核通过');
  const application = known ?? newApplication(world, mobile);
  if (application.stage === 0) application.stage = 1;
  return application;
}

/** Some got their shop from the platform's staff: what they hand in later is for that one. */
function applicationFor(call: OpenCall): Application {
  const { world } = call;
  const mobile = call.field('mp');
  const [shopId] = world.accountOf(mobile)?.shopIds ?? [];
  if (findApplication(call) || !shopId) return applicationOf(call);
  return Object.assign(newApplication(world, mobile), { shopId });
}

function newApplication(world: World, mobile: string): Application {
  const applications = applicationsOf({ world });
  const application: Application = {
    id: Math.max(...applications.map(({ id }) => id)) + 1,
    mobile,
    stage: 1,
    saved: {},
    tasksDone: [],
  };
  applications.push(application);
  if (!world.accountOf(mobile)) {
    world.accounts.push({
      id: Math.max(...world.accounts.map(({ id }) => id)) + 1,
      mobile,
      password: SEEDED_PASSWORD,
      name: '',
      role: '申请开店',
      shopIds: [],
      smsGuard: 'none',
    });
  }
  return application;
}

function settleRecord(application: Application, origin: string) {
  const { id, mobile, stage, auditStatus, reason, saved } = application;
  const status = { audit_status: auditStatus ?? 0, reason: reason ?? '' };
  const record = { ...saved, id, mp: mobile, stage, ...status };
  // The seeded pictures stand wherever the simulator is reached.
  return JSON.parse(JSON.stringify(record).replaceAll('{origin}', origin));
}

/** An applicant names the school that they were invited to by its id alone. */
function invitedSchool({ invite_code, school_id }: Record<string, unknown>) {
  const schools = INVITE_CODES[String(invite_code)] ?? [];
  return schools.find((school) => String(school.school_id) === String(school_id));
}

const { schoolId: school_id, schoolName: school_name } = SCHOOL;
const OWN_SCHOOL = { school_id, school_name, city_name: '江城市' };

interface School {
  school_id: number;
  school_name: string;
  city_name?: string;
}

/** A code of a service provider or a merchant names the schools that it is good for. */
const INVITE_CODES: Record<string, School[] | undefined> = {
  XUEXIAO0: [],
  XUEXIAO1: [OWN_SCHOOL],
  XUEXIAO3: [
    OWN_SCHOOL,
    { school_id: 3312, school_name: '江城师范大学（滨湖校区）', city_name: '江城市' },
    { school_id: 3340, school_name: '临江职业技术学院' },
  ],
};
