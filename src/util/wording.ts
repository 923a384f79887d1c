/** Words that speak to whoever develops the app stay in its builds. A release says the same to a merchant. */
export function wording(forDevelopers: string, forMerchants: string): string {
  return __DEV__ ? forDevelopers : forMerchants;
}
