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
import { wasSeen } from '../../net/answer';
import { createShopLoad } from '../../records/load';
import { readToEdit } from '../../records/underWay';
import { createDocument } from '../../shop/documents/document';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { type Changes, changesSince } from '../../util/changesSince';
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

/** Names the submission for `useActing`. */
export const LICENCES = 'licences';

/** The licences as their form begins with them. */
export const findLicences = () => readToEdit(LICENCES, shopAptitude);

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
    /** What keeps it from being handed in, if anything does. */
    fault(): string | undefined {
      if (!document.store.getState().photo) return FAULTS[kind].photo;
      const isOpen = !store.getState().end && row[LICENCE_FIELDS[kind].long] === -1;
      return isOpen ? FAULTS[kind].validity : undefined;
    },
    rowWith: (photo: string) => rowWithFields(row, kind, store.getState(), photo),
  };
}

const FAULTS = {
  business: { photo: '请上传营业执照', validity: '请选择营业执照有效期' },
  food: { photo: '请上传食品经营许可证／食品流通许可证', validity: '请选择许可证有效期' },
};

/** The licences of a shop, which the merchant renews. They are handed in all at once. */
export function createLicences(shop: ShopAptitude) {
  const changes = changesSince(licencesIn(shop));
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
      about: '营业证件',
      fault: [...business, ...food].map((licence) => licence.fault()).find(Boolean),
      send: () => uploadAndSave(changes, business, food),
      // Those that waited already may not be these.
      wasMade: async () => !isUnderReview(shop) && wasSeen(await shopAptitude(), isUnderReview),
      refused: '上传失败',
      onDone: () => showTip('提示', '上传成功', onAccepted),
      reload: shopLicences.load,
    });
  }
}

/**
 * Photos that are still on the phone go first, one after another. Of the kind that nobody touched here the
 * platform keeps what it has by now.
 */
async function uploadAndSave(
  changes: Changes<LicenceRows>,
  business: readonly Licence[],
  food: readonly Licence[],
): Promise<ActionResult> {
  const rows = new Map<Licence, AptitudeLicenseRow>();
  for (const licence of [...business, ...food]) {
    const sent = await licence.document.upload();
    if (!sent.success) return sent;
    rows.set(licence, licence.rowWith(sent.data.url));
  }
  const rowsOf = (licences: readonly Licence[]) => licences.flatMap((each) => rows.get(each) ?? []);
  const now = await shopAptitude();
  if (!now.success) return now;
  const typed = { license_list: rowsOf(business), food_license_list: rowsOf(food) };
  return addShopAptitude(changes(licencesIn(now.data), typed));
}

interface LicenceRows {
  license_list: readonly AptitudeLicenseRow[];
  food_license_list: readonly AptitudeLicenseRow[];
}

/** The licences as they are handed in when nobody changes them. */
function licencesIn(shop: ShopAptitude): LicenceRows {
  const rowsOf = (kind: LicenceKind) =>
    licenceRowsOf(shop, kind).map((row) =>
      rowWithFields(row, kind, fieldsOfRow(row, kind), row[LICENCE_FIELDS[kind].photo]),
    );
  return { license_list: rowsOf('business'), food_license_list: rowsOf('food') };
}

/** While new licences wait, the record may go on telling that the old ones have passed. */
function isUnderReview({ audit_status, license_pending_list: pending }: ShopAptitude): boolean {
  return audit_status === '0' || pending?.audit_status === '0';
}
