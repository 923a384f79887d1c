import { feedbackOf } from '../../../simulator/feedback/feedback';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { createFeedbackForm } from './feedbackForm';
import type { FeedbackAttachment } from './pickAttachments';

const simulator = useSimulator();
const tips = useTips();
const UPLOAD = '/img/upload/';

beforeEach(() => logInAs('13800138000'));

const photo = (name: string, megabytes = 1): FeedbackAttachment => ({
  uri: `file:///${name}.jpg`,
  kind: 'image',
  fileSize: megabytes * 1024 * 1024,
});
const video: FeedbackAttachment = { uri: 'file:///a.mp4', kind: 'video', mimeType: 'video/mp4' };
const uploads = () => simulator.log.filter(({ path }) => path.startsWith(UPLOAD)).length;

test('files that are too large are left out, and what is left over when there is no room', () => {
  const form = createFeedbackForm();
  form.attach([photo('a', 11), photo('b'), { ...video, fileSize: 51 * 1024 * 1024 }]);
  form.attach([photo('c'), photo('b'), photo('d'), photo('e')]);
  expect(tips()).toEqual(['图片不超过 10MB', '视频不超过 50MB']);
  expect(form.store.getState().attachments.map(({ uri }) => uri)).toEqual(
    ['b', 'c', 'd'].map((name) => `file:///${name}.jpg`),
  );
});

test('a file that fails stops the sending, and the next try brings only what was missing', async () => {
  const form = createFeedbackForm('13800138000');
  form.change({ type: 2, content: ' 打印机不出单 ' });
  form.attach([photo('a'), video, photo('b')]);
  simulator.next({ path: UPLOAD });
  simulator.next({ path: UPLOAD, text: '[]' });
  await form.submit(jest.fn());
  expect(tips()).toEqual(['视频上传失败']);
  expect(uploads()).toBe(2);
  expect(simulator.log.some(({ path }) => path === PATHS.shopFeedback)).toBe(false);

  await form.submit(jest.fn());
  expect(uploads()).toBe(4);
  const [received] = feedbackOf(simulator.world.at());
  expect(received).toMatchObject({ type: 2, content: '打印机不出单', contact: '13800138000' });
  expect(received?.attachments?.map(({ media_type }) => media_type)).toEqual([1, 2, 1]);
});
