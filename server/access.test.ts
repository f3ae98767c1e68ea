import { Hono } from 'hono';
import { access } from './access';

const app = new Hono();
app.use(access);
app.all('*', (context) => context.text('answered'));

const own = '127.0.0.1';
const lan = '192.168.1.5';
const phone = '192.168.1.9';
const site = { Origin: 'https://evil.example' };
const hidden = { Origin: 'null' };
const part = { 'Sec-Fetch-Site': 'cross-site', 'Sec-Fetch-Mode': 'no-cors' };
const link = { 'Sec-Fetch-Site': 'cross-site', 'Sec-Fetch-Mode': 'navigate' };

test.each<[from: string, address: string, headers: Record<string, string>, isAnswered: boolean]>([
  [own, 'http://localhost:3000/control/messages', {}, true],
  [own, 'http://[::1]:3000/control/messages', {}, true],
  [lan, `http://${lan}:3000/control/messages`, {}, true],
  [phone, `http://${lan}:3000/control/messages`, {}, false],
  [phone, `http://${lan}:3000/%63ontrol/messages`, {}, false],
  [phone, `http://${lan}:3000/api/shops`, {}, true],
  [phone, `http://${lan}:3000/connect/payments/1/paid`, {}, true],
  // The app's pages come from the development server.
  [own, 'http://localhost:3000/control/calls', { Origin: 'http://localhost:8081' }, true],
  [phone, `http://${lan}:3000/api/shops`, { Origin: `http://${lan}:8081` }, true],
  [own, 'http://localhost:3000/control/messages', site, false],
  [own, 'http://localhost:3000/api/shops', site, false],
  [own, 'http://localhost:3000/connect/all-pay', site, false],
  // A name that its owner has made to point to this computer.
  [own, 'http://evil.example:3000/control/messages', {}, false],
  [own, 'http://localhost.evil.example:3000/', {}, false],
  // Frames without an origin may belong to the app or to another site.
  [own, 'http://localhost:3000/control/messages', hidden, false],
  [own, 'http://localhost:3000/connect/charge/all-pay/1', hidden, true],
  [own, 'http://localhost:3000/control/messages', part, false],
  [own, 'http://localhost:3000/zlv-static/v1/img/a.png', part, true],
  [own, 'http://localhost:3000/pages/index/index', link, true],
])('a request from %s to %s with %j: %s', async (from, address, headers, isAnswered) => {
  const localAddress = new URL(address).hostname === lan ? lan : own;
  const incoming = { socket: { remoteAddress: from, localAddress } };
  const response = await app.request(address, { headers }, { incoming });
  expect(response.status).toBe(isAnswered ? 200 : 403);
});
