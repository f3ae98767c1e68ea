import { type RichNode, richNodes } from './richNodes';

const text = (words: string) => ({ type: 'text', text: words });
const read = (...nodes: unknown[]) => richNodes(JSON.stringify(nodes));
const wordsIn = (nodes: RichNode[]): string =>
  nodes
    .map((node) => ('children' in node ? wordsIn(node.children) : 'text' in node ? node.text : ''))
    .join('');

test.each<[what: string, src: unknown, isShown: boolean]>([
  ['a picture of the web', 'https://cdn.example/a.png', true],
  ['a script', 'javascript:alert(1)', false],
  ['a script behind blanks', ' javascript:alert(1)', false],
  ['data', 'data:text/html,<script>1</script>', false],
  ['a file of the phone', 'file:///etc/passwd', false],
  ['no address', { toString: 'x' }, false],
])('%s is drawn only if it is harmless', (_, src, isShown) => {
  const picture = { name: 'img', attrs: { src, onerror: 'alert(1)', width: '300px' } };
  expect(read(picture)).toEqual(isShown ? [{ kind: 'picture', src, width: 300 }] : []);
});

test('only safe styles of an element are kept', () => {
  const style =
    'color:red;font-size:18px;text-align:center;position:fixed;font-weight:900px;background-color:url(x)';
  const attrs = {
    style,
    onclick: 'alert(1)',
    dangerouslySetInnerHTML: { __html: '<b>' },
    ref: 'x',
  };
  expect(read({ name: 'p', attrs, children: [text('Tea')] })).toEqual([
    {
      kind: 'block',
      style: { color: 'red', fontSize: 18, lineHeight: 27, textAlign: 'center' },
      children: [{ kind: 'text', text: 'Tea', style: {} }],
    },
  ]);
});

const deep = '['.repeat(5000) + ']'.repeat(5000);
let nested: unknown = text('too deep');
for (let depth = 0; depth < 100; depth += 1) nested = { name: 'div', children: [nested] };

test.each<[what: string, json: string | undefined, words: string]>([
  ['nothing', undefined, ''],
  ['no JSON', '<p>Tea</p>', ''],
  ['null', 'null', ''],
  ['a number', '7', ''],
  ['lists without end', deep, ''],
  ['elements without end', JSON.stringify([nested]), ''],
  ['what is no node', '[null, 3, "x", {"type":"text"}, {"type":"text","text":{}}]', ''],
  ['a script', '[{"name":"SCRIPT","children":[{"type":"text","text":"alert(1)"}]}]', ''],
  [
    'names of every object',
    '[{"name":"constructor","children":[{"type":"text","text":"Tea"}]}]',
    'Tea',
  ],
  [
    'children that are no list',
    '[{"name":"p","children":"Tea"},{"type":"text","text":"Cup"}]',
    'Cup',
  ],
])('the description survives %s', (_, json, words) => {
  expect(wordsIn(richNodes(json))).toBe(words);
});
