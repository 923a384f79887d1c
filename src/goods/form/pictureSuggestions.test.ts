import { fetchShopPictureRecommend } from '../../api/goods/goodsPictures';
import { createPictureSuggestions } from './pictureSuggestions';

jest.mock('../../api/goods/goodsPictures');
const fetchPictures = jest.mocked(fetchShopPictureRecommend);

const found = (gdName: string, count: number) => ({
  success: true as const,
  data: {
    gdName,
    matchCount: 10,
    images: Array.from({ length: count }, (_, index) => ({ url: `${gdName}${index}`, label: '' })),
  },
});

test('a name is looked up once it is written, and only the newest answer counts', async () => {
  jest.useFakeTimers();
  let answerFirst: (answer: ReturnType<typeof found>) => void = () => {};
  fetchPictures.mockReturnValueOnce(
    new Promise((resolve) => {
      answerFirst = resolve;
    }),
  );
  fetchPictures.mockResolvedValueOnce(found('牛肉面', 6));
  const suggestions = createPictureSuggestions();
  const { getState } = suggestions.store;

  for (const typed of ['牛', '牛肉', ' 牛肉 ', '牛']) suggestions.nameChanged(typed);
  await jest.advanceTimersByTimeAsync(700);
  expect(fetchPictures).not.toHaveBeenCalled();

  suggestions.nameChanged('牛肉');
  await jest.advanceTimersByTimeAsync(700);
  expect(getState().isLoading).toBe(true);
  await suggestions.searchNow('牛肉面');
  answerFirst(found('牛肉', 1));
  await jest.runAllTimersAsync();
  expect(fetchPictures).toHaveBeenCalledTimes(2);
  expect(getState()).toMatchObject({ isLoading: false, queriedName: '牛肉面', matchCount: 10 });
  expect(getState().images).toHaveLength(4);
});
