import { createStore } from 'zustand/vanilla';
import type { DocumentFields } from '../../api/documents/documentFields';
import { readAnswer } from '../../api/outcome';
import {
  type AptitudeLicenseRow,
  addShopAptitude,
  aptitudeLicenseRowFromApi,
  type ShopAptitude,
  shopAptitude,
} from '../../api/shop/aptitude';
import { type ApiResult, type OrBlank, orBlank } from '../../net/answer';
import { createShopLoad } from '../../records/load';
import { createNewcomers } from '../../records/newcomers';
import { saveOver } from '../../records/saveOver';
import { readToEdit } from '../../records/underWay';
import { createDocument } from '../../shop/documents/document';
import { act } from '../../ui/act';
import { mayReplace, showTip } from '../../ui/dialogs';
import { changesSince } from '../../util/changesSince';
import { isSame } from '../../util/layOver';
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
export const findLicences = () => readToEdit(LICENCES, readLicences);

/** There may be none yet. */
async function readLicences(): Promise<OrBlank<ShopAptitude>> {
  return orBlank(await shopAptitude(), {});
}

let created = 0;

/** A licence of the shop, as its card shows it. */
function createLicence(kind: LicenceKind, row: AptitudeLicenseRow) {
  const store = createStore<DocumentFields>(() => fieldsOfRow(row, kind));
  const document = createDocument({
    kind,
    url: row[LICENCE_FIELDS[kind].photo],
    fields: store.getState,
    onRead: (fields) => store.setState(fields),
    isReadWhenAsked: true,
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
  const opened = licencesIn(shop);
  const changes = changesSince(opened);
  const wholes = {
    name: '营业证件',
    of: ({ license_list, food_license_list }: LicenceRows) => [license_list, food_license_list],
    known: [opened],
  };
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
    const licences = [...business, ...food];
    // Licences that waited for a review before came from another phone.
    const renewals = createNewcomers(findUnderReview, () => LICENCES);
    let sent: LicenceRows | undefined;
    /** Those that wait beside the old ones are not told: they may be these. */
    const areThese = (shop: ShopAptitude) => {
      const now = licencesIn(shop);
      return shop.audit_status !== '0' || !sent || isSame(now, changes(now, sent));
    };
    await act<unknown>({
      on: LICENCES,
      about: '营业证件',
      fault: licences.map((licence) => licence.fault()).find(Boolean),
      async send() {
        const typed = await uploaded(licences);
        if (!typed.success) return typed;
        sent = typed.data;
        const read = async () => readAnswer(await readLicences(), licencesIn);
        const save = { read, changes, typed: typed.data, wholes, mayReplace };
        return renewals.sendAfterLook(() => saveOver({ ...save, send: addShopAptitude }));
      },
      wasMade: () => renewals.find(areThese),
      refused: '上传失败',
      onDone: () => showTip('提示', '上传成功', onAccepted),
      reload: shopLicences.load,
    });
  }
}

/** The licences as the form holds them. Photos that are still on the phone go first, one after another. */
async function uploaded(licences: readonly Licence[]): Promise<ApiResult<LicenceRows>> {
  const rows: Record<LicenceKind, AptitudeLicenseRow[]> = { business: [], food: [] };
  for (const licence of licences) {
    const sent = await licence.document.upload();
    if (!sent.success) return sent;
    rows[licence.kind].push(licence.rowWith(sent.data.url));
  }
  return {
    success: true,
    data: { license_list: rows.business, food_license_list: rows.food },
  };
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
async function findUnderReview(): Promise<ApiResult<ShopAptitude[]>> {
  return readAnswer(await shopAptitude(), (shop) =>
    [shop.audit_status, shop.license_pending_list?.audit_status].includes('0') ? [shop] : [],
  );
}
