import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

// Native builds of releases run this: it puts the chain's texts into the copy that the app speaks from until it has
// downloaded them. `assets.ts` has made that copy from the stand-in server's texts, which promise invented offers.

const root = fileURLToPath(new URL('..', import.meta.url));
const { version } = JSON.parse(readFileSync(`${root}/src/config/release.json`, 'utf8'));
const cdn = `${process.env.EXPO_PUBLIC_CDN_HOST}/lang/${version}-prod`;
const copies = `${root}/assets/lang`;

for (const file of readdirSync(copies)) {
  const answer = await fetch(`${cdn}/${file}?${Date.now()}`)
    .then((response) => response.json())
    .catch(() => undefined);
  const pack = answer?.data;
  // Xcode lists lines that begin with "error:" or "warning:".
  if (!pack?.common) {
    console.error(`error: A release needs its texts on the CDN: ${cdn}/${file}`);
    process.exit(1);
  }
  const copy = JSON.parse(readFileSync(`${copies}/${file}`, 'utf8'));
  const missing = [];
  for (const [section, texts] of Object.entries(copy)) {
    for (const key in texts) {
      const text = pack[section]?.[key] ?? pack.common[key];
      if (typeof text === 'string') texts[key] = text;
      else missing.push(`${section}.${key}`);
    }
  }
  if (missing.length) console.error(`warning: ${cdn}/${file} lacks ${missing.join(', ')}`);
  writeFileSync(`${copies}/${file}`, JSON.stringify(copy));
}
