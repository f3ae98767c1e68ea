const digits = [...'0123456789'];
const length = 6;

const runsOf = (text: string) =>
  Array.from({ length: text.length - length + 1 }, (_, from) => text.slice(from, from + length));

/** Payment passwords that are too easy to guess. */
export const easyPwd: readonly string[] = [
  ...digits.map((digit) => digit.repeat(length)),
  ...runsOf('01234567890'),
  ...runsOf('09876543210'),
  ...['123123', '123321', '112233', '111222', '121212', '101010', '131313', '520520'],
];
