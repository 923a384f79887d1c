const { openAddress } = jest.requireActual<typeof import('./links')>('./links.web');

const open = jest.fn();
const assign = jest.fn();

beforeAll(() => {
  Object.assign(globalThis, { open, location: { assign } });
});

test.each([
  { url: 'HTTPS://h5.example.com/a?b=1', tab: 'https://h5.example.com/a?b=1' },
  { url: 'tel:4001234567', program: 'tel:4001234567' },
  { url: 'mailto:help@example.com', program: 'mailto:help@example.com' },
  { url: 'sms:10086', program: 'sms:10086' },
])('$url goes to a new tab or to its program', async ({ url, tab, program }) => {
  open.mockClear();
  assign.mockClear();
  await openAddress(url);
  expect(open.mock.calls.map(([address]) => address)).toEqual(tab ? [tab] : []);
  expect(assign.mock.calls.flat()).toEqual(program ? [program] : []);
});

test.each(['javascript:alert(1)', ' JavaScript:alert(1)', 'data:text/html,x', 'h5.example.com/a'])(
  '%s is refused',
  async (url) => {
    await expect(openAddress(url)).rejects.toThrow();
  },
);
