/*
 * Checks the sums of the income estimate and the span of the slider with the figures of the real
 * templates, so a changed template fails here too.
 */
import { computeIncome, dailyOrderSliderRange } from './incomeEstimate';
import { SHOP_TEMPLATES, type ShopTemplateKey } from './shopTemplates';
import { fmtZh, fmtZhMoney } from './zhNumbers';

// For milk_tea 85 * 15 = 1275 a day and 38250 a month. Of that 1% is 382.5, shown as 383, and 9%
// is 3442.5, shown as 3443; the slider ends at 5 * 85 = 425.
test.each<[ShopTemplateKey, number, string, string, string, string, string, string]>([
  ['breakfast', 600, '43,200', '1,440.00', '3,600', '432', '4,320', '3,888'],
  ['lunch', 475, '62,700', '2,090.00', '2,850', '627', '6,270', '5,643'],
  ['noodle', 500, '48,000', '1,600.00', '3,000', '480', '4,800', '4,320'],
  ['milk_tea', 425, '38,250', '1,275.00', '2,550', '383', '3,825', '3,443'],
  ['bbq', 225, '74,250', '2,475.00', '1,350', '743', '7,425', '6,683'],
  ['dessert', 300, '45,000', '1,500.00', '1,800', '450', '4,500', '4,050'],
  ['salad', 350, '63,000', '2,100.00', '2,100', '630', '6,300', '5,670'],
  ['western', 250, '67,500', '2,250.00', '1,500', '675', '6,750', '6,075'],
  ['other', 400, '48,000', '1,600.00', '2,400', '480', '4,800', '4,320'],
])('a usual month of %s', (key, max, rv, dr, monthOrders, fe, compFee, ce) => {
  const template = SHOP_TEMPLATES[key];
  const income = computeIncome(template);
  expect(dailyOrderSliderRange(template.o).max).toBe(max);
  expect(fmtZhMoney(income.dr)).toBe(dr);
  expect([income.rv, income.monthOrders, income.fe, income.compFee, income.ce].map(fmtZh)).toEqual([
    rv,
    monthOrders,
    fe,
    compFee,
    ce,
  ]);
});

test('the profit bears the goods, the fee and the fixed costs', () => {
  // The turnover of 38250 less the fee of 382.5, goods of 15300 and fixed costs of 7000 leaves
  // 15567.5. The year saves 12 * 3442.5.
  expect(computeIncome(SHOP_TEMPLATES.milk_tea, 85)).toMatchObject({
    mt: 15300,
    pf: 15567.5,
    ys: 41310,
  });
});

// Orders are rounded first and then raised to at least 1, so 0.4 becomes 0 and then 1.
test.each([
  [0, 1],
  [-3, 1],
  [0.4, 1],
  [2.5, 3],
])('%d orders a day count as %d', (orders, counted) => {
  expect(computeIncome(SHOP_TEMPLATES.other, orders).monthOrders).toBe(counted * 30);
  expect(dailyOrderSliderRange(orders)).toEqual({ min: 1, max: counted * 5, default: counted });
});
