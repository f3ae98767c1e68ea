import { useIsFocused, useNavigation, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { Component, type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { ActivityIndicator, KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { onReturn } from '#/platform/appReturn';
import { useKeptFocus } from '#/platform/pageFocus';
import { parseQuery } from './address';
import { downloadedPage, keepDownloadedPages } from './downloadedPages';
import { PageFrame, setCurrentFrame } from './frame';
import { backIcons, barHeight, barTitle, NavigationBar } from './NavigationBar';
import { PageContent } from './PageContent';
import { PageScroll } from './PageScroll';
import type { AnyPage, PageClass } from './page';
import { app } from './setup';
import { PlaceProvider, Shown } from './shown';
import { leavePage, type PageParams, type TabParams } from './stack';
import { onTabTap } from './TabBar';
import { tabBarState } from './tabBarState';

/** Milliseconds after which the download of a page counts as failed. */
const longestWait = 20_000;

export function StackPage() {
  return <PageScreen {...(useRoute().params as PageParams)} back />;
}

export function TabPage() {
  const route = useRoute();
  const { query } = route.params as TabParams;
  return (
    <View style={styles.body}>
      <PageScreen path={route.name} query={query} />
    </View>
  );
}

interface Props extends PageParams {
  back?: boolean;
}

const titleOf = (page?: PageClass) => page?.settings.navigationBarTitleText ?? '';

function makeFrame(path: string, key: string, isForeign?: boolean) {
  const frame = tabBarState.frames[path] ?? new PageFrame(path, key, isForeign);
  const { navigationBarBackgroundColor, navigationBarTextStyle } = app().window;
  frame.setColors(navigationBarBackgroundColor, navigationBarTextStyle);
  frame.setTitle(titleOf(downloadedPage(path)));
  return frame;
}

/** Downloads a page and shows it, with a loading and an error state until then. */
const PageScreen = observer(({ path, query, isForeign, back }: Props) => {
  const isFocused = useIsFocused();
  const { key } = useRoute();
  const [frame] = useState(() => makeFrame(path, key, isForeign));
  // Pages below the one that a link or a reload opened are only downloaded when they come into
  // view.
  const [isWanted, setIsWanted] = useState(isFocused);
  if (isFocused && !isWanted) setIsWanted(true);
  useLayoutEffect(() => {
    if (isFocused) setCurrentFrame(frame);
  }, [isFocused, frame]);
  useKeptFocus(isFocused);

  const page = downloadedPage(path);
  const [state, setState] = useState({ page, failed: false, tries: 0 });
  const { failed, tries } = state;
  if (page !== state.page) setState({ page, failed: false, tries: tries + 1 });
  useEffect(() => {
    if (page || !isWanted) return;
    let gone = false;
    // The download may still finish; meanwhile the customer can retry.
    const timer = setTimeout(() => setState({ page, failed: true, tries }), longestWait);
    app()
      .pages[path]?.()
      .then(
        (module) => {
          frame.setTitle(titleOf(module.default));
          keepDownloadedPages({ [path]: module.default });
        },
        (error) => {
          app().onError(error);
          if (!gone) setState({ page: undefined, failed: true, tries });
        },
      )
      .finally(() => clearTimeout(timer));
    return () => {
      gone = true;
      clearTimeout(timer);
    };
  }, [path, page, frame, tries, isWanted]);

  const retry = () => setState({ page, failed: false, tries: tries + 1 });
  const { FailedPage } = app();
  const failure = (
    <View style={styles.page}>
      {back && <Header frame={frame} back />}
      <FailedPage isMissing={failed} retry={retry} />
    </View>
  );
  if (failed) return failure;
  if (!page || !isWanted) return <Waiting header={back && <Header frame={frame} back />} />;
  return (
    <PageBoundary key={tries} failure={failure}>
      <PageHost PageClass={page} frame={frame} query={query} back={back} />
    </PageBoundary>
  );
});

/** Stays blank at first, as most pages load too quickly for an indicator to make sense. */
function Waiting({ header }: { header: ReactNode }) {
  const [long, setLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLong(true), 400);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={styles.page}>
      {long && header}
      <View style={styles.waiting}>{long && <ActivityIndicator color="#DBA871" />}</View>
    </View>
  );
}

/** Keeps a rendering error in one page from breaking the others. */
class PageBoundary extends Component<{ failure: ReactNode; children: ReactNode }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown, info: { componentStack?: string | null }) {
    app().onPageError(error, info.componentStack ?? '');
  }

  override render() {
    return this.state.failed ? this.props.failure : this.props.children;
  }
}

/** Parameters of the page, without those that a link from outside must not set. */
function paramsFor({ path, isForeign }: PageFrame, query: string) {
  const given = parseQuery(query);
  const inner = (isForeign && app().innerParams?.[`/${path}`]) || [];
  return Object.fromEntries(Object.entries(given).filter(([name]) => !inner.includes(name)));
}

function create(PageClass: PageClass, query: string, frame: PageFrame) {
  const shown = new Shown();
  return { page: new PageClass(paramsFor(frame, query), frame), shown, place: { frame, shown } };
}

/** Hides the page in view. Called before another page is shown, as only one can be in view. */
let hideShownPage = () => {};

interface HostProps {
  PageClass: PageClass;
  frame: PageFrame;
  query: string;
  back?: boolean;
}

function PageHost({ PageClass, frame, query, back }: HostProps) {
  const navigation = useNavigation();
  const route = useRoute();
  const [{ page, shown, place }] = useState(() => create(PageClass, query, frame));

  const params = useRef(route.params);
  useLayoutEffect(() => {
    if (params.current === route.params) return;
    params.current = route.params;
    if (query) page.params = paramsFor(frame, query);
    // A link was opened that leads to the page already in view.
    if (shown.value) page.componentDidShow();
  }, [page, frame, shown, query, route.params]);

  useEffect(() => {
    const show = () => {
      if (shown.value) return;
      hideShownPage();
      hideShownPage = hide;
      setCurrentFrame(frame);
      page.componentDidShow();
      shown.set(true);
    };
    const hide = () => {
      if (!shown.value) return;
      page.componentDidHide();
      shown.set(false);
    };
    const comeBack = () => {
      if (!shown.value) return;
      page.componentDidShow();
      shown.set(true);
    };
    const returns = onReturn(comeBack);
    const stops = [
      navigation.addListener('focus', show),
      navigation.addListener('blur', hide),
      onTabTap(route.name, (item) => page.onTabItemTap(item)),
      () => returns.remove(),
    ];
    page.componentDidMount();
    if (navigation.isFocused()) show();
    return () => {
      for (const stop of stops) stop();
      hide();
      page.componentWillUnmount();
      page.dispose();
    };
  }, [navigation, page, frame, route.name, shown]);

  const { settings } = PageClass;
  return (
    <PlaceProvider place={place}>
      <View style={[styles.page, { backgroundColor: settings.backgroundColor ?? '#fff' }]}>
        {settings.navigationStyle !== 'custom' && <Header frame={frame} back={back} />}
        <KeyboardAvoidingView behavior="padding" style={styles.body}>
          <PageBody page={page} PageClass={PageClass} />
        </KeyboardAvoidingView>
        {back && <PageEnd frame={frame} />}
      </View>
    </PlaceProvider>
  );
}

const isLight = (color: string) => /^(#f|white)/i.test(color);

const Header = observer(({ frame, back }: { frame: PageFrame; back?: boolean }) => {
  const paddingTop = useSafeAreaInsets().top;
  return (
    <View style={{ backgroundColor: frame.background, paddingTop }}>
      <NavigationBar
        screenTitle={frame.title}
        backPress={leavePage}
        backLabel={app().labels().back}
        end={frame.headerEnd}
        rnConfig={{
          navigationBarHeight: barHeight,
          navigationBarBackgroundColor: frame.background,
          navigationBarTitleStyle: { ...barTitle, color: frame.color },
          navigationBarBackIcon: back
            ? backIcons[isLight(frame.color) ? 'white' : 'black']
            : undefined,
        }}
      />
    </View>
  );
});

/**
 * Space for the phone's navigation bar, in the colour of the page's footer. Pages that scroll on
 * beneath the bar have this space at the end of their content instead.
 */
const PageEnd = observer(({ frame }: { frame: PageFrame }) => {
  const { bottom } = useSafeAreaInsets();
  return frame.runsOn ? null : (
    <View style={{ height: bottom, backgroundColor: frame.footColor }} />
  );
});

/** Distance from the end of the page at which `onReachBottom` is called, in points. */
const reachBottom = 50;

/**
 * Calls `onReachBottom` each time the end comes near, and again if the page has grown but the end
 * is still near.
 */
function useBottom(onReachBottom: () => void) {
  const [sizes] = useState(() => ({ window: 0, content: 0, top: 0, asked: 0, atBottom: false }));
  return (change: Partial<typeof sizes>) => {
    Object.assign(sizes, change);
    const { window, content, top } = sizes;
    if (!window || !content) return;
    const atBottom = content - top - window <= reachBottom;
    const isNew = !sizes.atBottom || content > sizes.asked;
    sizes.atBottom = atBottom;
    if (!atBottom || !isNew) return;
    sizes.asked = content;
    onReachBottom();
  };
}

function PageBody({ page, PageClass }: { page: AnyPage; PageClass: PageClass }) {
  const measure = useBottom(() => page.onReachBottom());
  const content = <PageContent page={page} />;
  const { disableScroll, enablePullDownRefresh } = PageClass.settings;
  if (disableScroll) return <View style={styles.body}>{content}</View>;

  return (
    <PageScroll
      style={styles.body}
      contentContainerStyle={styles.content}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      onRefresh={enablePullDownRefresh ? () => page.onPullDownRefresh() : undefined}
      onLayout={({ nativeEvent }) => measure({ window: nativeEvent.layout.height })}
      onContentSizeChange={(_, height) => measure({ content: height })}
      onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
        page.onPageScroll({ scrollTop: contentOffset.y });
        measure({
          top: contentOffset.y,
          content: contentSize.height,
          window: layoutMeasurement.height,
        });
      }}
    >
      {content}
    </PageScroll>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  body: { flex: 1 },
  waiting: { flex: 1, justifyContent: 'center' },
  content: { flexGrow: 1 },
});
