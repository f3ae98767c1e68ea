import { isWebAddress, parseQuery, splitAddress, url } from './address';

test('values survive being written to an address and read again', () => {
  const values = {
    url: 'https://a.b/c?d=1&e=%20#f',
    title: '奶茶 & 100%',
    plus: '1+1=2',
    empty: '',
  };
  const address = url('/pages/webview/index', values);
  expect(parseQuery(splitAddress(address).query)).toEqual(values);
});

test('addresses from other sources are parsed leniently', () => {
  const cases: [string, Record<string, string>][] = [
    ['a=1&b=2=3', { a: '1', b: '2=3' }],
    ['?a=1+1&a=2', { a: '2' }],
    ['a=100%&b=%zz', { a: '100%', b: '%zz' }],
    ['a&&=', { a: '', '': '' }],
    ['__proto__=x', JSON.parse('{"__proto__":"x"}')],
  ];
  for (const [query, values] of cases) expect(parseQuery(query)).toEqual(values);
  expect(splitAddress('/pages/a?b=https://c?d=1')).toEqual({
    path: 'pages/a',
    query: 'b=https://c?d=1',
  });
});

test('absent values are left out, and a fixed query is added to', () => {
  expect(url('/pages/a', { b: undefined, c: null })).toBe('/pages/a');
  expect(url('/pages/a?name=x', { c: 0, d: false })).toBe('/pages/a?name=x&c=0&d=false');
});

test('only web addresses are loaded', () => {
  for (const address of ['http://a', 'HTTPS://a/b']) expect(isWebAddress(address)).toBe(true);
  const others = [
    'javascript:alert(1)',
    'file:///etc/passwd',
    ' http://a',
    'https:',
    'data:text/html,x',
  ];
  for (const address of others) expect(isWebAddress(address)).toBe(false);
});
