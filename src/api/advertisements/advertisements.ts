import { type ApiResult, failure } from '../../net/answer';
import { getAppDeviceId, getRuntimeAppShortVersion } from '../../net/envelope';
import { PATHS } from '../../net/paths';
import { apiPostJsonNoSign } from '../../net/sender';
import { getSchoolId } from '../../session/session';
import { readAnswer } from '../outcome';
import { given, recordReader, text } from '../read';
import { asApiRecord, entriesOf } from '../values';

/** A banner of the operations home. */
export type OperationAd = ReturnType<typeof readAd>;

const readAd = recordReader({
  adId: text('adId'),
  imageUrl: given('imageUrl'),
  type: text('type'),
  /** JSON text that says where a tap leads. */
  data: ({ data }) => {
    if (typeof data === 'string') return data;
    return typeof data === 'object' && data !== null ? JSON.stringify(data) : undefined;
  },
  title: text('title'),
});

/** The banners are those of the school at which the shop stands. */
export async function getOperationAdList(): Promise<ApiResult<OperationAd[]>> {
  const schoolId = await getSchoolId();
  if (!schoolId) return failure('请先登录');
  const answer = await apiPostJsonNoSign('ad_java', PATHS.adList, {
    locationId: '137',
    schoolId,
    ...caller(),
  });
  return readAnswer(answer, (payload) => entriesOf(asApiRecord(payload).list).map(readAd));
}

/** Counts a press on a banner. */
export async function adClick(adId: string): Promise<void> {
  await apiPostJsonNoSign('ad_java', PATHS.adClick, { adId, ...caller() });
}

function caller() {
  return {
    app_version: getRuntimeAppShortVersion(),
    client_type: '1',
    device_id: getAppDeviceId(),
    time: String(Math.floor(Date.now() / 1000)),
  };
}
