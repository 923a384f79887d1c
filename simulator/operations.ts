import { captchaOperations } from './accounts/captchas';
import { loginOperations } from './accounts/logins';
import { advertisementOperations } from './advertisements/advertisements';
import { applicationOperations } from './application/apply';
import { decorationOperations } from './application/decoration';
import { faceCheckOperations } from './application/faceCheck';
import { openingOperations } from './application/openings';
import { chatOperations } from './chat/chats';
import { customerOperations } from './chat/customerPage';
import { playedKitOperations } from './chat/playedKit';
import type { Operation } from './core/service';
import { feedbackOperations } from './feedback/feedback';
import { catalogueOperations } from './goods/catalogue';
import { dishOperations } from './goods/dishes';
import { recognitionOperations } from './goods/recognition';
import { supplyOperations } from './goods/supplies';
import { insuranceOperations } from './insurance/insurance';
import { orderOperations } from './orders/orders';
import { refundOperations } from './orders/refunds';
import { verificationOperations } from './orders/verification';
import { packageOperations } from './packages/packages';
import { weChatOperations } from './packages/payment';
import { payoutOperations } from './payouts/payouts';
import { pickupScreenOperations } from './pickupScreen/pickupScreen';
import { documentOperations } from './pictures/documents';
import { pictureOperations } from './pictures/pictures';
import { couponOperations } from './promotions/coupon';
import { draftDetailOperations } from './promotions/draftDetail';
import { groupBuyOperations } from './promotions/groupBuy';
import { oneClickOperations } from './promotions/oneClick';
import { platformPromotionOperations } from './promotions/platformPromotions';
import { promotionDetailOperations } from './promotions/promotionDetails';
import { reduceOperations } from './promotions/reduce';
import { shopPromotionOperations } from './promotions/shopPromotions';
import { shopShareOperations } from './promotions/shopShare';
import { timeLimitedOperations } from './promotions/timeLimited';
import { noticeOperations } from './push/notices';
import { phoneOperations } from './push/phones';
import { regionOperations } from './regions/regions';
import { reviewOperations } from './reviews/reviews';
import { bankOperations } from './settlement/banks';
import { settlementOperations } from './settlement/settlement';
import { settlementAccountOperations } from './settlement/settlementAccount';
import { albumOperations } from './shops/album';
import { deliveryStaffOperations } from './shops/deliveryStaff';
import { licenceOperations } from './shops/licences';
import { printerOperations } from './shops/printers';
import { shopSettingsOperations } from './shops/shopSettings';
import { tableCodeOperations } from './shops/tableCodes';
import { statisticsOperations } from './statistics/statistics';

/** Everything that the platform's services answer, a line for each family. */
export const OPERATIONS: readonly Operation[] = [
  ...loginOperations,
  ...captchaOperations,
  ...applicationOperations,
  ...openingOperations,
  ...decorationOperations,
  ...faceCheckOperations,
  ...catalogueOperations,
  ...dishOperations,
  ...recognitionOperations,
  ...supplyOperations,
  ...orderOperations,
  ...refundOperations,
  ...verificationOperations,
  ...reviewOperations,
  ...pickupScreenOperations,
  ...advertisementOperations,
  ...shopSettingsOperations,
  ...deliveryStaffOperations,
  ...printerOperations,
  ...tableCodeOperations,
  ...licenceOperations,
  ...albumOperations,
  ...pictureOperations,
  ...feedbackOperations,
  ...documentOperations,
  ...settlementOperations,
  ...settlementAccountOperations,
  ...bankOperations,
  ...payoutOperations,
  ...regionOperations,
  ...statisticsOperations,
  ...shopPromotionOperations,
  ...couponOperations,
  ...groupBuyOperations,
  ...promotionDetailOperations,
  ...draftDetailOperations,
  ...reduceOperations,
  ...timeLimitedOperations,
  ...platformPromotionOperations,
  ...insuranceOperations,
  ...packageOperations,
  ...weChatOperations,
  ...oneClickOperations,
  ...shopShareOperations,
  ...noticeOperations,
  ...phoneOperations,
  ...chatOperations,
  ...customerOperations,
  ...playedKitOperations,
];
