import { act, fireEvent, screen } from '@testing-library/react-native';
import { noteOpened } from '#/testing/opened';
import { show } from '#/testing/render';
import { RichTextWebView } from './RichTextWebView';
import { parseStyles, richHtml } from './richHtml';

test('inline CSS becomes a style record', () => {
  const css = 'color: red; background:url(https://a.test/b.png);font-size:12px;color:blue;;';
  expect(parseStyles(css)).toEqual({ color: 'blue', fontSize: '12px' });
});

test('elements become HTML, and no attribute can end its quotes', () => {
  const nodes = [
    {
      name: 'p',
      attrs: { class: 'a', style: 'font-size:12px', title: '"><script>alert(1)</script>&' },
      children: [
        { type: 'text' as const, text: 'Tea &amp; milk' },
        { name: 'img', attrs: { src: 'https://a.test/?b=1&c=2' } },
        { name: '' },
      ],
    },
  ];
  expect(richHtml(nodes)).toBe(
    '<p title="&quot;&gt;&lt;script&gt;alert(1)&lt;/script&gt;&amp;" class="a" style="font-size:12px">' +
      '<span>Tea &amp; milk</span>' +
      '<img src="https://a.test/?b=1&amp;c=2" class="" style="">' +
      '<div class="" style=""></div></p>',
  );
  expect(richHtml('<img style="max-width:100%">')).toBe(
    '<img style="max-width:100%;display:inline-block !important;">',
  );
});

const frame = () => screen.UNSAFE_getByType('WebView' as never);
/** The platforms report different addresses for a document that has none. */
const say = (data: string, url = 'about:blank') =>
  act(() => fireEvent(frame(), 'message', { nativeEvent: { data, url } }));

test('the text’s height is the one that its script reports', async () => {
  await show(<RichTextWebView nodes="Tea" />);
  const minHeight = () => screen.root.props.style.minHeight;
  expect(minHeight()).toBe(600);
  for (const [message, height] of [
    ['1234', 1234],
    ['0', 100],
    ['high', 100],
  ] as const) {
    say(message);
    expect(minHeight()).toBe(height);
  }
});

test('on a phone, a text can’t end its script or load a page, and only web links open', async () => {
  const opened = noteOpened();
  await show(<RichTextWebView nodes="Tea</script><script>alert(1)</script>" />);
  const { source, originWhitelist, onShouldStartLoadWithRequest: mayLoad } = frame().props;
  expect(source.html.split('</script')).toHaveLength(2);
  expect(source.html).toMatch(/script-src 'nonce-(\w+)'.*<script nonce="\1">/s);
  // Addresses that aren't on this list would be left to the phone, which opens another app.
  expect(originWhitelist).toEqual(['*']);
  const addresses = ['about:blank', 'https://a.test/', 'tel:110', 'file:///data', 'about:srcdoc'];
  expect(addresses.filter((url) => mayLoad({ url }))).toEqual(['about:blank']);

  say('https://a.test/stranger', 'https://b.test/');
  for (const link of ['javascript:alert(1)', 'file:///data']) say(link);
  expect(opened).toEqual([]);
  say('https://a.test/tea', 'null');
  expect(opened).toEqual(['to /pages/webview/index?url=https%3A%2F%2Fa.test%2Ftea']);
  jest.restoreAllMocks();
});
