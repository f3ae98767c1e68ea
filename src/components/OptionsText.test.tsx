import { render, screen } from '@testing-library/react-native';
import { OptionsText } from './OptionsText';

test.each([
  ['中杯500ml，纸吸管', '中-杯-500ml，纸-吸-管'],
  ['Less ice, Paper straw', 'Less ice, Paper straw'],
])('lines of "%s" end between options, and screen readers get clean words', (options, drawn) => {
  render(<OptionsText text={options} />);
  const { children } = screen.getByLabelText(options).props;
  expect(children.replaceAll('\u2060', '-')).toBe(drawn);
});
