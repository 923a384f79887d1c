import type { OpenCall } from '../core/call';
import { readPlain } from '../core/envelope';
import { service } from '../core/service';
import type { Order } from '../orders/order';
import { orderBookOf } from '../orders/orderBook';
import { customerUser } from './chat';
import { chatBookOf } from './chatBook';
import { chatLineOf } from './chatLine';

const { get, post } = service('customer', { access: 'open', read: readPlain });

/** The customer's side of a chat, for a second browser: "/services/customer/chat?orderId=…". */
export const customerOperations = [
  get('/chat', (call) => {
    const { order } = customerOf(call);
    return new Response(pageOf(order), { headers: { 'Content-Type': 'text/html;charset=utf-8' } });
  }),

  /** What has reached the customer, which is more than the platform may know of. */
  get('/messages', (call) => {
    const { place, order } = customerOf(call);
    const user = customerUser({ customerUserId: order.customer.tel });
    const stored = chatBookOf(place).chats.find(({ id }) => id === order.id)?.messages ?? [];
    const rows = chatLineOf(place)
      .messages.filter(({ from, to }) => [from, to].includes(user))
      .filter(({ cloudCustomData }) => JSON.parse(cloudCustomData).orderId === order.id)
      .map(({ id, from, payload }) => {
        const content = stored.find(({ timMsgId }) => timMsgId === id)?.content;
        return { isOwn: from === user, text: Object(payload).text ?? content ?? '[图片]' };
      });
    return Response.json(rows);
  }),

  post('/messages', (call) => {
    const { place, order } = customerOf(call);
    chatBookOf(place).receive({ orderId: order.id, text: call.field('text') });
    return Response.json({ done: true });
  }),
];

/** The customer of an order; of the newest one when none is named. */
function customerOf({ world, field }: OpenCall) {
  const places = world.shops.map(({ id }) => world.at(id));
  const wanted = field('orderId');
  for (const place of places) {
    const { orders } = orderBookOf(place);
    const order = wanted ? orders.find(({ id }) => id === wanted) : orders[0];
    if (order) return { place, order };
  }
  throw new Error(`There is no order ${wanted}.`);
}

const pageOf = ({ id, customer }: Order) => `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${customer.name}</title>
<style>
  body { margin: 0 auto; max-width: 480px; padding: 16px; color: #1f2329;
    font: 15px/1.6 system-ui, "PingFang SC", "Noto Sans CJK SC", sans-serif; }
  li { list-style: none; margin: 8px 0; }
  li.own { text-align: right; color: #1677ff; }
  ul { padding: 0; }
  img { width: 160px; }
  form { display: flex; gap: 8px; }
  input { flex: 1; height: 40px; }
</style>
</head>
<body>
<h1>${customer.name} 的订单</h1>
<ul></ul>
<form><input name="text" placeholder="对商家说" autocomplete="off"><button>发送</button></form>
<script>
const place = 'messages?orderId=${id}';
const list = document.querySelector('ul');
async function show() {
  const rows = await (await fetch(place)).json();
  list.replaceChildren(...rows.map(({ isOwn, text }) => {
    const row = document.createElement('li');
    row.className = isOwn ? 'own' : '';
    const isPicture = /^(https?:|\\/)/.test(text);
    if (isPicture) row.append(Object.assign(new Image(), { src: text, alt: '图片' }));
    else row.textContent = text;
    return row;
  }));
}
document.forms[0].onsubmit = async (event) => {
  event.preventDefault();
  const { text } = event.target.elements;
  const body = new URLSearchParams({ text: text.value });
  text.value = '';
  await fetch(place, { method: 'POST', body });
  await show();
};
show();
setInterval(show, 500);
</script>
</body>
</html>`;
