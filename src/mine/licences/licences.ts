import { createStore } from 'zustand/vanilla';
import type { DocumentFields } from '../../api/documents/documentFields';
import type { ActionResult } from '../../api/outcome';
import {
  type AptitudeLicenseRow,
  addShopAptitude,
  aptitudeLicenseRowFromApi,
  type ShopAptitude,
  shopAptitude,
} from '../../api/shop/aptitude';
import { type ApiResult, failure, wasSeen } from '../../net/answer';
import { createShopLoad } from '../../records/load';
import { whenActed } from '../../records/underWay';
import { takeShopTicket } from '../../session/appEvents';
import { createDocument } from '../../shop/documents/document';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import {
  fieldsOfRow,
  LICENCE_FIELDS,
  type LicenceKind,
  licenceRowsOf,
  rowWithFields,
} from './licenceRows';

export type Licence = ReturnType<typeof createLicence>;

/** The licences with their review, as the profile of the shop shows them. */
export const shopLicences = createShopLoad(shopAptitude);

/**
 * For the form. It waits for a submission that is still on its way: whoever left the form meanwhile would
 * hand in the old licences with the next one.
 */
export async function findLicences(): Promise<ApiResult<ShopAptitude>> {
  await whenActed((on) => on === LICENCES);
  return shopAptitude();
}

/** Names the submission for `useActing`. */
export const LICENCES = 'licences';

let created = 0;

/** A licence of the shop, as its card shows it. */
function createLicence(kind: LicenceKind, row: AptitudeLicenseRow) {
  const store = createStore<DocumentFields>(() => fieldsOfRow(row, kind));
  const document = createDocument({
    kind,
    url: row[LICENCE_FIELDS[kind].photo],
    fields: store.getState,
    onRead: (fields) => store.setState(fields),
  });
  created += 1;
  return {
    key: created,
    kind,
    store,
    document,
    /** What is missing before it can be handed in, if anything is. */
    missing(): string | undefined {
      const { photo, work } = document.store.getState();
      if (!photo) return MISSING[kind].photo;
      if (work === 'reading') return '请等待证件识别完成';
      const isOpen = !store.getState().end && row[LICENCE_FIELDS[kind].long] === -1;
      return isOpen ? MISSING[kind].validity : undefined;
    },
    rowWith: (photo: string) => rowWithFields(row, kind, store.getState(), photo),
  };
}

const MISSING = {
  business: { photo: '请上传营业执照', validity: '请选择营业执照有效期' },
  food: { photo: '请上传食品经营许可证／食品流通许可证', validity: '请选择许可证有效期' },
};

/** The licences of a shop, which the merchant renews. They are handed in all at once. */
export function createLicences(shop: ShopAptitude) {
  const store = createStore(() => ({
    business: licenceRowsOf(shop, 'business').map((row) => createLicence('business', row)),
    food: licenceRowsOf(shop, 'food').map((row) => createLicence('food', row)),
  }));

  return { store, remove, submit, leave };

  function leave(): void {
    const { business, food } = store.getState();
    for (const { document } of [...business, ...food]) document.leave();
  }

  /** An empty one takes the place of the last. */
  function remove(licence: Licence): void {
    const { kind, document } = licence;
    document.leave();
    const others = store.getState()[kind].filter((other) => other !== licence);
    const empty = () => createLicence(kind, aptitudeLicenseRowFromApi({}));
    store.setState({ [kind]: others.length > 0 ? others : [empty()] });
  }

  async function submit(onAccepted: () => void): Promise<void> {
    const { business, food } = store.getState();
    await act({
      on: LICENCES,
      fault: [...business, ...food].map((licence) => licence.missing()).find(Boolean),
      send: () => uploadAndSave(business, food),
      wasDone: isUnderReview,
      refused: '上传失败',
      onDone: () => showTip('提示', '上传成功', onAccepted),
      reload: shopLicences.load,
    });
  }
}

/** Photos that are still on the phone go first, one after another. Nothing is saved for a shop that was left. */
async function uploadAndSave(
  business: readonly Licence[],
  food: readonly Licence[],
): Promise<ActionResult> {
  const isSameShop = takeShopTicket();
  const rows = new Map<Licence, AptitudeLicenseRow>();
  for (const licence of [...business, ...food]) {
    const uploaded = await licence.document.upload();
    if (!isSameShop()) return failure('');
    if (!uploaded.success) return failure(uploaded.message || '图片上传失败');
    rows.set(licence, licence.rowWith(uploaded.data));
  }
  const rowsOf = (licences: readonly Licence[]) => licences.flatMap((each) => rows.get(each) ?? []);
  return addShopAptitude({ license_list: rowsOf(business), food_license_list: rowsOf(food) });
}

/** Nobody can hand in licences while others are under review, so these are the ones. */
async function isUnderReview(): Promise<boolean | undefined> {
  return wasSeen(await shopAptitude(), ({ audit_status }) => audit_status === '0');
}
