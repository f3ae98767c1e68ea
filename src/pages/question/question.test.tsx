import { act, fireEvent, screen } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { FaqDocument } from '#/api/records/faq';
import { signIn, signOut } from '#/testing/customer';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { document } from '../../../server/cdn/documents/all';
import { languages } from '../../../server/cdn/texts';
import FaqPage from './index';

beforeEach(() => void signIn());
afterEach(() => UiFeedback.hideToast());

test.each(languages)('every question has an answer in %s, as in Chinese', (reader) => {
  const answers = (language: typeof reader) =>
    ['question/common', 'question/wallet'].map((path) =>
      (document(path, language) as FaqDocument).data.map(({ list }) =>
        list.map(({ question, answer: { type, content } }) => {
          const text = JSON.stringify(content);
          return [question.length > 3, type, text.length > 4];
        }),
      ),
    );
  expect(answers(reader)).toEqual(answers('zh-CN'));
});

test('each question expands and collapses on its own', async () => {
  const page = new FaqPage({ name: 'wallet' });
  await showPage(page, 'en-US');
  expect(page.frame.title).toBe('Wallet FAQ');
  const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
  press('Is there a limit?');
  press('Can I get a top-up back?');
  expect(screen.getByText(/¥5,000/)).toBeOnTheScreen();
  expect(screen.getByText("What's left of it")).toBeOnTheScreen();
  press('Is there a limit?');
  expect(screen.queryByText(/¥5,000/)).toBeNull();
  expect(screen.getByText('All of it')).toBeOnTheScreen();
});

test('a question whose answer the app can’t show opens an empty box', async () => {
  const answers = [{ type: 'video', content: 'tea.mp4' }, { type: 'text' }];
  const list = answers.map((answer, index) => ({ question: `Question ${index}`, answer }));
  const path = '/zlv-static/v1/json/question';
  standIn().switches.answer({ path, data: { title: 'Gifts', data: [{ list }] } });
  const page = new FaqPage({});
  await showPage(page, 'en-US');
  fireEvent.press(screen.getByRole('button', { name: 'Question 0', expanded: false }));
  expect(screen.getByRole('button', { name: 'Question 0', expanded: true })).toBeOnTheScreen();
  // A text without content is a mistake, and nobody misses its question.
  expect(screen.queryByText('Question 1')).toBeNull();
});

test.each([[], null])('a document with %j for its questions shows only its title', async (data) => {
  const path = '/zlv-static/v1/json/question';
  standIn().switches.answer({ path, data: { title: 'Gifts', data } });
  const page = new FaqPage({});
  await showPage(page, 'en-US');
  expect(page.frame.title).toBe('Gifts');
  expect(screen.queryAllByText(/./)).toEqual([]);
});

test('a name in a link can’t reach another document; a missing or refused one closes the page with a message', async () => {
  const back = jest.spyOn(Navigator, 'back').mockImplementation(() => {});
  const other = new FaqPage({ name: '../protocol/wallet' });
  const { unmount } = await showPage(other, 'en-US');
  expect(screen.getByText('Ordering and pickup')).toBeOnTheScreen();
  unmount();

  standIn().switches.answer({ path: '/zlv-static/v1/json/question', code: 7, msg: 'Gone' });
  const missing = new FaqPage({ name: 'wallet' });
  await showPage(missing, 'en-US');
  await act(settled);
  expect(back).toHaveBeenCalledTimes(1);
  expect(screen.getByText('Gone')).toBeOnTheScreen();

  act(signOut);
  const unread = new FaqPage({});
  await showPage(unread, 'en-US');
  await act(settled);
  expect(back).toHaveBeenCalledTimes(2);
  expect(screen.getByText("You're not logged in")).toBeOnTheScreen();
  expect(screen.queryByText('Phone or email')).toBeNull();
});
