import { receiptsOf } from '../../../simulator/push/notices';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { ordersChanged } from '../../session/appEvents';
import { requestMerchantImConversationsRefresh } from '../../session/messagingRoutines';
import { registerInAppWebViewPresenter } from '../../ui/webPages/webPages';
import { handleMerchantRemoteNotificationData as receive } from './pushMessages';

jest.mock('../../session/messagingRoutines');

const simulator = useSimulator();
const tips = useTips();
const openPage = jest.fn();
const refresh = jest.fn();
const chats = jest.mocked(requestMerchantImConversationsRefresh);

beforeAll(() => {
  registerInAppWebViewPresenter(openPage);
  ordersChanged.listen(refresh);
});
beforeEach(async () => {
  jest.clearAllMocks();
  await logInAs('13800138000');
});

const sent = () => [refresh.mock.calls.length, chats.mock.calls.length];

test.each<[message: unknown, effect: [orders: number, chats: number]]>([
  [{ type: 500081 }, [1, 1]],
  [{ type: 'old', data: '{"msgType":"x","type":"500081"}' }, [1, 1]],
  [{ data: { payload: { type: ' 500081 ' } } }, [1, 1]],
  [{ type: '', msgType: '500081' }, [0, 0]],
  [{ type: '999' }, [0, 0]],
  [{ data: 'no JSON' }, [0, 0]],
  ['500081', [0, 0]],
])('%j refreshes orders and chats %j times', (message, effect) => {
  receive(message);
  expect(sent()).toEqual(effect);
});

test('every message with an id is confirmed, whatever it is for', async () => {
  receive({ eventId: 'E1', type: '999' });
  receive({ data: '{"event_id":90071992547409931,"merchantId":1068232}' });
  receive({ type: '999' });
  await allAnswered();
  const receipts = Object.fromEntries(receiptsOf(simulator));
  expect(receipts).toEqual({ E1: '1068231', '90071992547409931': '1068232' });
});

test('refunds are told of at once, also those of another shop, and once until the merchant has read it', () => {
  receive({ type: '500080', merchantId: 1068232 });
  receive({ type: '500080' });
  expect(tips()).toEqual(['【退款申请】您有一条退款申请，请及时查看小票']);
  expect(sent()).toEqual([2, 0]);
});

test.each([
  ['https://h5.example.com/a', 1],
  ['javascript:alert(1)', 0],
  ['file:///data/data/app/secrets', 0],
  ['', 0],
])('the page %j opens %i times', (url, times) => {
  receive({ type: '1022', link: url, title: ' 活动 ' });
  expect(openPage.mock.calls).toEqual(times ? [[{ url, title: '活动' }]] : []);
});
