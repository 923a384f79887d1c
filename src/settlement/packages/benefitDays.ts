import { isApiRecord, strFromApi } from '../../api/values';

/** What is known of the days on which a package can run, by their dates as "2027-01-05". */
export type BenefitTimeDic = Record<string, BenefitDay>;

/** A day that is not known, or without a status, is free at the package's own price. */
interface BenefitDay {
  /** 0 free, 1 bought by this shop already, 2 sold out, 3 not offered. */
  status?: number;
  price?: string;
  /** A short badge, as "买三送一". */
  activity_desc?: string;
}

export function normalizeBenefitTimeDic(payload: unknown): BenefitTimeDic {
  if (!isApiRecord(payload)) return {};
  return Object.fromEntries(
    Object.entries(payload).flatMap(([day, entry]) =>
      /^\d{4}-\d{2}-\d{2}$/.test(day) && isApiRecord(entry) ? [[day, readDay(entry)]] : [],
    ),
  );
}

function readDay({ status, price, activity_desc }: Record<string, unknown>): BenefitDay {
  return {
    status: status === null || status === undefined ? undefined : Number(status),
    price: strFromApi(price) || undefined,
    activity_desc: strFromApi(activity_desc),
  };
}
