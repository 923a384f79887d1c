import { resolveLoginMerchantMp } from '../../api/accounts/accountRoles';
import {
  buildMerchantSettleLoginResumeFromInfoResult,
  type MerchantSettleLoginResume,
  mergeSettleInfoDraftFromApiData,
  postMerchantSettleInfo,
} from '../../api/application/application';
import { type OrBlank, orBlank } from '../../net/answer';
import { whenActed } from '../../records/underWay';
import { applicationOf } from '../application/wizard';

interface FoundApplication {
  /** Missing for whom no mobile is known. */
  resume?: MerchantSettleLoginResume;
}

/**
 * The application of whoever is logged in, to be changed. Without an answer nothing opens: a save would replace
 * papers that were never seen. Where the service refuses, there may be none.
 */
export async function findApplication(): Promise<OrBlank<FoundApplication>> {
  const mobile = await resolveLoginMerchantMp();
  if (!mobile.success) return mobile;
  const mp = mobile.data;
  if (!mp) return { success: true, data: {} };
  // A step that was left while it was saved would otherwise open with what stood there before.
  await whenActed((on) => on === applicationOf(mp));
  const answer = await postMerchantSettleInfo(mp);
  const blank: MerchantSettleLoginResume = { mp, stage: 0, infoDraft: null };
  if (!answer.success) {
    return orBlank<FoundApplication>(answer, { resume: { ...blank, unread: answer } });
  }
  // The application of a shop that has long been trading has no stage.
  const infoDraft = mergeSettleInfoDraftFromApiData(answer.data);
  const resume = buildMerchantSettleLoginResumeFromInfoResult(mp, answer);
  return { success: true, data: { resume: resume ?? { ...blank, infoDraft } } };
}
