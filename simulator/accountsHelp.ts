import { SMS_CODE } from './accounts/smsCodes';
import { SEEDED_PASSWORD, seededAccounts } from './core/seeds';

/** Who can log in, for somebody who starts the app for the first time. */
export const ACCOUNTS_HELP = [
  `Log in with one of these mobiles and the password ${SEEDED_PASSWORD}; every SMS code is ${SMS_CODE}.`,
  'Who has no shop logs in by SMS code.',
  ...seededAccounts().map(({ mobile, name, role }) => `  ${mobile}  ${name}  ${role}`),
].join('\n');
