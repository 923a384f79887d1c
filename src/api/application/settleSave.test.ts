import { parseSettleInviteSchools } from './inviteSchools';
import { parseSettleApplicationIdFromPayload } from './settleSave';

test.each([
  [' 12 ', 12],
  ['12a', null],
  [7.9, 7],
  [{ id: 'x', data: { applyId: '9' } }, 9],
  [{ id: 0, settle_id: 4, data: 5 }, 4],
  [{ data: '15' }, 15],
  [{ data: 'none' }, null],
  [null, null],
])('the application in %j is %p', (payload, id) => {
  expect(parseSettleApplicationIdFromPayload(payload)).toBe(id);
});

test('an invite code offers the schools that can be named', () => {
  const schools = [
    { school_id: '0', school_name: '无' },
    { id: 'abc' },
    'text',
    { schoolId: ' 12 ', city: ' ' },
    { school_id: 3307, name: '江城理工大学', cityName: '江城市' },
  ];
  expect(parseSettleInviteSchools({ data: { schools } })).toEqual([
    { school_id: 12, school_name: '学校 12' },
    { school_id: 3307, school_name: '江城理工大学', city_name: '江城市' },
  ]);
  expect(parseSettleInviteSchools(['text'])).toEqual([]);
});
