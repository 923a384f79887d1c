import { menuOf } from '../../../simulator/goods/menu';
import { promotionsOf } from '../../../simulator/promotions/promotionBook';
import { allAnswered, logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { createOneClickPromotion, type OneClickPromotion } from './oneClickPromotion';
import { shareInput } from './sharePoster';

jest.mock('../../ui/photos/savePicture', () => ({ saveRemoteImageToPhotoAlbum: jest.fn() }));

const simulator = useSimulator();
const tips = useTips();
let promotion: OneClickPromotion;
let leave: () => void;

beforeEach(async () => {
  await logInAs('13800138000');
  promotion = createOneClickPromotion();
  leave = promotion.start();
  await until(() => state().posterUrl);
});
afterEach(() => leave());

const state = () => promotion.store.getState();
const drawn = () => simulator.log.filter(({ path }) => path === PATHS.oneClickPromotionPreview);

async function until(isReached: () => unknown): Promise<void> {
  for (let round = 0; !isReached(); round += 1) {
    if (round > 400) throw new Error('It never came.');
    await new Promise((resolve) => setTimeout(resolve, 10));
  }
}

test('a poster is drawn once for all that is typed in one go', async () => {
  expect(state()).toMatchObject({ kind: 'shop', isShopLocked: true, targets: [{}] });
  for (const typed of ['热', '热汤', '热汤面', '热汤面到', '热汤面到了']) promotion.write(typed);
  expect(state().isDrawing).toBe(true);
  // What was drawn says something else by now.
  expect(shareInput(state())).toMatchObject({
    description: '热汤面到了',
    thumbImageUrl: undefined,
    fallbackThumbUrl: expect.stringContaining('.png'),
  });
  void promotion.savePoster();
  expect(tips()).toEqual(['海报生成中，请稍候']);
  await until(() => !state().isDrawing);
  expect(drawn()).toHaveLength(2);
  expect(drawn()[1]?.data).toMatchObject({ target_type: 1, copy_text: '热汤面到了' });
  expect(shareInput(state()).thumbImageUrl).toBe(state().posterUrl);
});

test('a dish goes onto its poster, and an answer for what was left changes nothing', async () => {
  const [, other] = state().templates;
  if (other) promotion.selectTemplate(other);
  simulator.next({ path: PATHS.oneClickPromotionTargets, delay: 80 });
  promotion.selectKind('activity');
  promotion.selectKind('goods');
  await until(() => state().posterUrl);
  await allAnswered();
  const [dish] = menuOf(simulator.world.at()).dishes;
  expect(state()).toMatchObject({ kind: 'goods', isShopLocked: false, target: { price: '22.80' } });
  expect(drawn().at(-1)?.data).toMatchObject({
    target_type: 3,
    target_id: String(dish?.code),
    template_id: state().templates[0]?.id,
  });
  promotion.write(' ');
  expect(shareInput(state())).toMatchObject({
    title: '一键推广 · 招牌麻辣香锅（单人份）',
    description: '「招牌麻辣香锅（单人份）」欢迎进店看看',
  });
});

test('suggested words never overwrite what is typed while they come', async () => {
  const ask = async (answer: object, typed?: string) => {
    simulator.next({ path: PATHS.oneClickPromotionAiCopy, delay: 30, answer });
    const asked = promotion.writeByAi();
    expect(state().isWriting).toBe(true);
    if (typed) promotion.write(typed);
    await asked;
    expect(state().isWriting).toBe(false);
    return state().copyText;
  };
  expect(await ask({ code: 0, data: { slogan: '香'.repeat(40) } })).toBe('香'.repeat(30));
  expect(await ask({ code: 0, data: { slogan: '香' } }, '自己写的')).toBe('自己写的');
  expect(await ask({ code: 1, msg: '今日次数已用完' }, '还是自己写')).toBe('还是自己写');
  expect(tips()).toEqual([]);
  expect(await ask({ code: 1, msg: '今日次数已用完' })).toBe('还是自己写');
  expect(tips()).toEqual(['今日次数已用完']);
});

test('words that were written for one dish are not on the poster of the next', async () => {
  promotion.write('热汤面到了');
  promotion.selectKind('goods');
  await until(() => state().posterUrl);
  await promotion.writeByAi();
  await promotion.writeByAi();
  expect(state().copyText).toContain('22.80');
  const [, next] = state().targets;
  if (next) promotion.selectTarget(next);
  expect(state()).toMatchObject({ target: next, copyText: '热汤面到了' });
});

test('who promotes what another phone has ended reads so, and finds what runs still', async () => {
  promotion.selectKind('activity');
  await until(() => state().posterUrl);
  const { target } = state();
  const running = promotionsOf(simulator.world.at());
  const ended = running.findIndex(({ id }) => String(id) === target?.id);
  running.splice(ended, 1);
  promotion.write('再来一碗');
  await until(() => state().posterFailure);
  expect(state().posterFailure?.message).toBe('推广对象不存在或已下架');
  const answer = { code: 0, data: { slogan: '限时特惠' } };
  simulator.next({ path: PATHS.oneClickPromotionAiCopy, delay: 60, answer });
  const writing = promotion.writeByAi();
  promotion.askAgain();
  await until(() => state().posterUrl);
  expect(state().targets).not.toContainEqual(target);
  await writing;
  expect(state().copyText).toBe('再来一碗');
});

test('what failed is asked again when the merchant comes back', async () => {
  simulator.next({ path: PATHS.oneClickPromotionPreview, cut: true });
  promotion.write('再来一碗');
  await until(() => state().posterFailure);
  await promotion.savePoster();
  expect(tips()).toEqual(['请等待海报预览生成后再保存']);
  promotion.askAgain();
  await until(() => state().posterUrl);

  simulator.next({ path: PATHS.oneClickPromotionTargets, answer: { code: 1, msg: '稍后再试' } });
  promotion.selectKind('goods');
  await until(() => state().targetsFailure !== undefined);
  expect(tips().at(-1)).toBe('稍后再试');
  expect(state()).toMatchObject({ targets: [], posterUrl: undefined });
  promotion.askAgain();
  await until(() => state().posterUrl);
  expect(state().targets.length).toBeGreaterThan(1);
});
