import { languages, readSections } from './texts';

/** English says "15% off" where others say what is left to pay. */
const placeholders = (text: string) =>
  (text.replace('percent_off', 'show_discount').match(/<@[\w-]+@>/g) ?? []).sort().join();

test('every text is there in every language, with the same placeholders', () => {
  const sections = readSections();
  expect(Object.keys(sections)).toContain('common');
  const faults = Object.entries(sections).flatMap(([name, section]) =>
    Object.entries(section)
      .filter(([, texts]) => {
        const forms = languages.map((language) => placeholders(texts[language] ?? ''));
        return languages.some((language) => !texts[language]) || new Set(forms).size > 1;
      })
      .map(([key]) => `${name}.${key}`),
  );
  expect(faults).toEqual([]);
});
