import { captchaOperations } from './accounts/captchas';
import { loginOperations } from './accounts/logins';
import { openingOperations } from './application/openings';
import type { Operation } from './core/service';
import { orderOperations } from './orders/orders';
import { refundOperations } from './orders/refunds';
import { verificationOperations } from './orders/verification';
import { pictureOperations } from './pictures/pictures';
import { settlementOperations } from './settlement/settlement';
import { statisticsOperations } from './statistics/statistics';

/** Everything that the platform's services answer, a line for each family. */
export const OPERATIONS: readonly Operation[] = [
  ...loginOperations,
  ...captchaOperations,
  ...openingOperations,
  ...orderOperations,
  ...refundOperations,
  ...verificationOperations,
  ...pictureOperations,
  ...settlementOperations,
  ...statisticsOperations,
];
