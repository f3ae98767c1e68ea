import { act, fireEvent, screen } from '@testing-library/react-native';
import '#/app/session';
import { show } from '#/testing/render';
import { RichTextWebView } from './RichTextWebView';
import { parseStyles, richHtml } from './richText';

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

test('the text is as high as it says', async () => {
  await show(<RichTextWebView nodes="Tea" />);
  const frame = screen.UNSAFE_getByType('WebView' as never);
  const say = (data: string) =>
    act(() => fireEvent(frame, 'message', { nativeEvent: { data, url: 'about:blank' } }));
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
