import type { AccountInfo } from '../../api/accounts/accountInfo';

/** "湖北省 江城市 洪山区 东区第二食堂": where a shop of a chain is. */
export function regionTextOf({
  province,
  city,
  district,
  district_name,
  address,
}: AccountInfo): string {
  const parts = [province, city, district || district_name, address];
  return (
    parts
      .map((part) => part?.trim())
      .filter(Boolean)
      .join(' ') || '-'
  );
}

/** The same as one address. */
export function addressTextOf({ province, city, district, address }: AccountInfo): string {
  return [province, city, district, address].join('').trim();
}
