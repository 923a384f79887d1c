import { useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { typedDigits } from '../../util/typed';
import { createPrinterSettings } from './printer';

const simulator = useSimulator();
const tips = useTips();

async function opened() {
  const form = {
    ...{ brandId: '2', brand: '飞印云打印', copies: '1', machineNo: '922503187', secret: 'k7d2' },
    ...{ limitRemark: true, remarkLimit: '40' },
  };
  const printer = createPrinterSettings({
    begin: async () => ({ success: true, data: form }),
    choose: () => form,
    questionsOf: () => ({ copies: '联数', remarkLimit: true }),
    leastRemarkLimit: 8,
  });
  await printer.load();
  return printer;
}

test('a remark may be cut to the least that is allowed, and to no less', async () => {
  const { change, test: print } = await opened();
  change({ remarkLimit: '7' });
  await print();
  expect(tips()).toEqual(['字数限制至少为 8']);
  change({ remarkLimit: typedDigits('８') });
  await print();
  // Who cuts no remark needs no number for it.
  change({ limitRemark: false, remarkLimit: '' });
  await print();
  expect(tips()).toHaveLength(3);
  expect(simulator.log.filter(({ path }) => path === PATHS.orderTestStatus2)).toHaveLength(2);
});
