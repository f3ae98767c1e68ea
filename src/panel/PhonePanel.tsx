import { useEffect, useReducer, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { platformName, setPlatformName } from '#/config/platformName.web';
import { serverRoot } from '#/config/settings';
import {
  type Decision,
  type Permission,
  type PhoneEvents,
  type PhoneState,
  type phone,
  positions,
} from '#/platform/phone';
import { Button, Choice, Section, Sender } from './controls';
import { FlashSales } from './FlashSales';
import { GroupOrder } from './GroupOrder';
import { Notification } from './Notification';
import { Orders } from './Orders';
import { Shared } from './Shared';
import { useServerList } from './serverList';
import { Till } from './Till';

type Phone = typeof phone;
type PhoneWindow = Window & { phone?: Phone };

interface TextMessage {
  id: number;
  to: string;
  text: string;
  /** Attachments of an e-mail. */
  files?: { name: string; path: string }[];
}

const countries: [string, string][] = [
  ['China', 'cn'],
  ['Hong Kong', 'hk'],
  ['Macau', 'mo'],
  ['Singapore', 'sg'],
  ['Japan', 'jp'],
  ['No SIM', ''],
];

const places: [string, PhoneState['position']][] = [
  ...Object.entries(positions),
  ['Nowhere', null],
];

/** Permissions that are granted or refused together. */
const permissions: [string, Permission[]][] = [
  ['Position', ['fineLocation', 'coarseLocation', 'locationWhenInUse']],
  ['Camera', ['camera']],
  ['Pictures', ['photoLibrary', 'addPhotos', 'readStorage', 'writeStorage']],
  ['Calls', ['callPhone', 'readPhoneState']],
];
const decisions: [string, Decision][] = [
  ['Ask', 'ask'],
  ['Allowed', 'granted'],
  ['Refused', 'denied'],
];

/** Links that open something above the app's pages. */
const samples: [string, string][] = [
  ['Toast', 'https://zolvea.example'],
  ['Share sheet', 'https://zolvea.example/pages/share/index'],
];

const apps: [string, string][] = [
  ['WeChat', 'wechat'],
  ['Alipay', 'com.eg.android.AlipayGphone'],
  ['AMap', 'com.autonavi.minimap'],
  ['Google Maps', 'com.google.android.apps.maps'],
];

/**
 * The simulated phone of the app in the frame, once loaded, and the latest events that it reported.
 */
function usePhone(frame: React.RefObject<HTMLIFrameElement | null>) {
  const [phone, setPhone] = useState<Phone>();
  const [outside, setOutside] = useState<PhoneEvents['outside'][]>([]);
  const [, redraw] = useReducer((count: number) => count + 1, 0);

  useEffect(() => {
    const timer = setInterval(() => {
      const app = frame.current?.contentWindow as PhoneWindow | null | undefined;
      setPhone(app?.phone);
      if (!app || app.location.protocol === 'about:') return;
      // The browser's address follows the page in the phone, so that it can be reloaded and shared.
      const { pathname, search } = app.location;
      if (pathname + search !== location.pathname + location.search) {
        history.replaceState(null, '', pathname + search);
      }
      document.title = app.document.title;
    }, 300);
    return () => clearInterval(timer);
  }, [frame]);

  useEffect(() => {
    const subscriptions = [
      phone?.on('changed', redraw),
      phone?.on('outside', (event) => setOutside((events) => [event, ...events].slice(0, 30))),
    ];
    return () => {
      for (const subscription of subscriptions) subscription?.remove();
    };
  }, [phone]);

  return { phone, outside };
}

/** What the app has stored, without the entries of the simulated phone. */
function storedEntries() {
  try {
    return Object.entries(localStorage).filter(([key]) => !key.startsWith('phone.'));
  } catch {
    return [];
  }
}

const phoneHeight = 812 + 20;

const describe = (details: unknown) =>
  typeof details === 'string' ? details : JSON.stringify(details);

/**
 * The phone panel: the app in a frame, beside controls for the phone, the stand-in server and the
 * outside world.
 */
export function PhonePanel() {
  const frame = useRef<HTMLIFrameElement>(null);
  const { phone, outside } = usePhone(frame);
  const messages = useServerList<TextMessage>('messages');
  const reports = useServerList<string>('logs');
  const [start] = useState(() => location.pathname + location.search);
  // On a low screen the phone is scaled down to stay in view.
  const scale = Math.min(1, (innerHeight - 40) / phoneHeight);
  /** The current phone of the frame, which changes when the app restarts. */
  const reach = () => (frame.current?.contentWindow as PhoneWindow | null)?.phone;
  /** Phones forget with a restart what a browser tab keeps over a reload, such as the shop. */
  const reload = () => {
    const app = frame.current?.contentWindow;
    app?.addEventListener('pagehide', () => app.sessionStorage.clear());
    app?.location.reload();
  };
  /**
   * Changes settings as if the customer had left the app for the phone's settings and come back.
   */
  const changeSettings = (change: Partial<PhoneState>) => {
    reach()?.set(change);
    reach()?.emit('return', undefined);
  };

  return (
    <View style={styles.desk}>
      <View style={[styles.phone, { transform: [{ scale }] }]}>
        <iframe
          ref={frame}
          title="marnivex"
          src={start}
          style={{ border: 0, borderRadius: 34, width: 375, height: 812 }}
        />
        <Notification
          alias={phone?.state.pushAlias}
          onOpen={(message) => reach()?.emit('push', message)}
        />
      </View>
      <ScrollView style={styles.panel} contentContainerStyle={styles.sections}>
        {phone && (
          <>
            <Section title="Phone">
              <Choice
                label="System"
                value={platformName()}
                options={[
                  ['Android', 'android'],
                  ['iOS', 'ios'],
                ]}
                onChange={(name) => {
                  setPlatformName(name);
                  reload();
                }}
              />
              <Choice
                label="SIM"
                value={phone.state.simCountry}
                options={countries}
                onChange={(simCountry) =>
                  reach()?.set({ simCountry, localeCountry: simCountry.toUpperCase() || 'CN' })
                }
              />
              <Choice
                label="Position"
                value={phone.state.position}
                options={places}
                onChange={(position) => changeSettings({ position })}
              />
              <Choice
                label="Network"
                value={phone.state.network}
                options={[
                  ['Wi-Fi', 'wifi'],
                  ['Mobile', 'cellular'],
                  ['None', 'none'],
                ]}
                onChange={(network) => changeSettings({ network })}
              />
              <Text style={styles.quiet}>
                A new phone is at home where your browser’s language is spoken. To be somewhere
                else, choose a SIM and a position, then restart the app.
              </Text>
              <View style={styles.buttons}>
                <Button text="Back key" onPress={() => reach()?.emit('back', undefined)} />
                <Button text="Restart app" onPress={reload} />
                <Button
                  text="New phone"
                  onPress={() => {
                    localStorage.clear();
                    reload();
                  }}
                />
              </View>
            </Section>

            <Orders customer={phone.state.pushAlias} />
            <GroupOrder customer={phone.state.pushAlias} />
            <Shared outside={outside} />
            <FlashSales onOpen={(link) => reach()?.emit('link', link)} />

            <Section title="Text messages and mail">
              {messages.length === 0 && <Text style={styles.quiet}>None yet</Text>}
              {messages.map(({ id, to, text, files = [] }) => (
                <View key={id} style={styles.message}>
                  <Text selectable style={styles.messageText}>
                    {text}
                  </Text>
                  <Text style={styles.quiet}>{to}</Text>
                  {files.map(({ name, path }) => (
                    <Button
                      key={path}
                      text={name}
                      onPress={() => window.open(serverRoot + path, '_blank')}
                    />
                  ))}
                </View>
              ))}
            </Section>

            <Section title="From outside">
              <Sender
                label="Open link"
                placeholder="https://…/pages/index/index?shopId=1"
                action="Open"
                onSend={(link) => reach()?.emit('link', link)}
              />
              <Sender
                label="QR code"
                placeholder="Text of a code before the camera"
                action="Hold up"
                onSend={(text) => reach()?.see(text)}
              />
              <Sender
                label="Push: link"
                placeholder="https://…"
                action="Tap"
                onSend={(msgLink) =>
                  reach()?.emit('push', {
                    notificationEventType: 'notificationOpened',
                    extras: { msgType: 1, msgLink },
                  })
                }
              />
              <View style={styles.buttons}>
                {samples.map(([text, link]) => (
                  <Button key={text} text={text} onPress={() => reach()?.emit('link', link)} />
                ))}
              </View>
            </Section>

            <Till />

            <Section title="Allowed and installed">
              {permissions.map(([label, names]) => (
                <Choice
                  key={label}
                  label={label}
                  value={phone.state.permissions[names[0] as Permission] ?? 'ask'}
                  options={decisions}
                  onChange={(decision) =>
                    changeSettings({
                      permissions: {
                        ...phone.state.permissions,
                        ...Object.fromEntries(names.map((name) => [name, decision])),
                      },
                    })
                  }
                />
              ))}
              {apps.map(([label, name]) => (
                <Choice
                  key={name}
                  label={label}
                  value={phone.state.apps.includes(name)}
                  options={[
                    ['Installed', true],
                    ['Missing', false],
                  ]}
                  onChange={(installed) =>
                    reach()?.set({
                      apps: phone.state.apps
                        .filter((app) => app !== name)
                        .concat(installed ? name : []),
                    })
                  }
                />
              ))}
            </Section>

            <Section title="Stored on the phone">
              {storedEntries().map(([key, text]) => (
                <Text key={key} selectable style={styles.quiet} numberOfLines={2}>
                  {key} {text.slice(0, 200)}
                </Text>
              ))}
            </Section>

            <Section title="Error reports">
              {reports.length === 0 && <Text style={styles.quiet}>None yet</Text>}
              {reports.slice(0, 20).map((line, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: the same may be reported twice
                <Text key={index} selectable style={styles.quiet} numberOfLines={3}>
                  {line.replaceAll('\t', '  ')}
                </Text>
              ))}
            </Section>

            <Section title="The app told the outside">
              {outside.length === 0 && <Text style={styles.quiet}>Nothing yet</Text>}
              {outside.map((event, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: the same may be told twice
                <Text key={index} style={styles.quiet} numberOfLines={2}>
                  {event.what} {describe(event.details)}
                </Text>
              ))}
            </Section>
          </>
        )}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  desk: {
    flex: 1,
    flexDirection: 'row',
    justifyContent: 'center',
    gap: 32,
    padding: 24,
    backgroundColor: '#EFEAE4',
  },
  phone: {
    alignSelf: 'center',
    width: 375 + 20,
    height: phoneHeight,
    padding: 10,
    borderRadius: 44,
    overflow: 'hidden',
    backgroundColor: '#1F1D1B',
  },
  panel: { flexGrow: 0, flexShrink: 1, width: 460 },
  sections: { gap: 14 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  message: { padding: 10, borderRadius: 10, backgroundColor: '#F1F6EA' },
  messageText: { fontSize: 14, lineHeight: 20, color: '#343434' },
  quiet: { fontSize: 12, lineHeight: 17, color: '#999' },
});
