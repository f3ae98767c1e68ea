import { useIsFocused, useNavigation, useRoute } from '@react-navigation/native';
import { Observer, observer } from 'mobx-react-lite';
import { Component, type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { ActivityIndicator, Platform, StyleSheet, View } from 'react-native';
import { getSystemInfoSync } from '../platform/systemInfo';
import { parseQuery } from './address';
import { PageFrame, setCurrentFrame } from './frame';
import { NavigationBar } from './NavigationBar';
import { PageScroll } from './PageScroll';
import type { AnyPage, PageClass } from './page';
import { app } from './setup';
import { Shown, ShownProvider } from './shown';
import { navigateBack, type PageParams, switchTab, type TabParams } from './stack';
import { onTabTap } from './TabBar';

/** A page that was opened before opens again without waiting. */
const downloaded = new Map<string, PageClass>();

export function StackPage() {
  const { path, query } = useRoute().params as PageParams;
  return <PageLoader path={path} query={query} back />;
}

export function TabPage() {
  const route = useRoute();
  const { query } = route.params as TabParams;
  // The other tabs stay mounted, but a browser need not draw them. Phones hide them by themselves.
  const isFocused = useIsFocused();
  const display = isFocused || Platform.OS !== 'web' ? 'flex' : 'none';
  return (
    <View style={[styles.body, { display }]}>
      <PageLoader path={route.name} query={query} />
    </View>
  );
}

interface Props {
  path: string;
  query: string;
  back?: boolean;
}

function PageLoader({ path, query, back }: Props) {
  const [state, setState] = useState({ page: downloaded.get(path), failed: false, tries: 0 });
  const { page, failed, tries } = state;
  useEffect(() => {
    if (page) return;
    let gone = false;
    app()
      .pages[path]?.()
      .then(
        (module) => {
          downloaded.set(path, module.default);
          if (!gone) setState({ page: module.default, failed: false, tries });
        },
        (error) => {
          app().onError(error);
          if (!gone) setState({ page: undefined, failed: true, tries });
        },
      );
    return () => {
      gone = true;
    };
  }, [path, page, tries]);

  const retry = () => setState({ page, failed: false, tries: tries + 1 });
  const { FailedPage } = app();
  if (failed) return <FailedPage retry={retry} />;
  if (!page) return <Waiting />;
  return (
    <PageBoundary key={tries} retry={retry}>
      <PageHost PageClass={page} query={query} back={back} />
    </PageBoundary>
  );
}

/** Most pages are there before anybody could see that they were waited for. */
function Waiting() {
  const [long, setLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLong(true), 400);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={[styles.page, styles.waiting]}>
      {long && <ActivityIndicator color="#DBA871" />}
    </View>
  );
}

/** Keeps an error of one page from taking the others with it. */
class PageBoundary extends Component<{ retry: () => void; children: ReactNode }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown, info: { componentStack?: string | null }) {
    app().onPageError(error, info.componentStack ?? '');
  }

  override render() {
    const { FailedPage } = app();
    return this.state.failed ? <FailedPage retry={this.props.retry} /> : this.props.children;
  }
}

function create(PageClass: PageClass, query: string) {
  const { navigationBarBackgroundColor, navigationBarTextStyle } = app().window;
  const frame = new PageFrame();
  frame.setColors(navigationBarBackgroundColor, navigationBarTextStyle);
  frame.setTitle(PageClass.settings.navigationBarTitleText ?? '');
  // Already here: a page may set the title of "the current page" while it is being made.
  setCurrentFrame(frame);
  return { page: new PageClass(parseQuery(query), frame), shown: new Shown() };
}

/** One page is in view at a time: the next one to be shown hides it first. */
let hideShownPage = () => {};

function PageHost({
  PageClass,
  query,
  back,
}: {
  PageClass: PageClass;
  query: string;
  back?: boolean;
}) {
  const navigation = useNavigation();
  const route = useRoute();
  const [{ page, shown }] = useState(() => create(PageClass, query));

  const params = useRef(route.params);
  useLayoutEffect(() => {
    if (params.current === route.params) return;
    params.current = route.params;
    if (!query) return;
    page.params = parseQuery(query);
    // The address was opened on the very tab that is in view.
    if (shown.value) page.componentDidShow();
  }, [page, shown, query, route.params]);

  useEffect(() => {
    const show = () => {
      if (shown.value) return;
      hideShownPage();
      hideShownPage = hide;
      setCurrentFrame(page.frame);
      page.componentDidShow();
      shown.set(true);
    };
    const hide = () => {
      if (!shown.value) return;
      page.componentDidHide();
      shown.set(false);
    };
    const stops = [
      navigation.addListener('focus', show),
      navigation.addListener('blur', hide),
      onTabTap(route.name, (item) => page.onTabItemTap(item)),
    ];
    page.componentDidMount();
    if (navigation.isFocused()) show();
    return () => {
      for (const stop of stops) stop();
      hide();
      page.componentWillUnmount();
      page.dispose();
    };
  }, [navigation, page, route.name, shown]);

  const { settings } = PageClass;
  return (
    <ShownProvider value={shown}>
      <View style={[styles.page, { backgroundColor: settings.backgroundColor ?? '#fff' }]}>
        {settings.navigationStyle !== 'custom' && <Header frame={page.frame} back={back} />}
        <PageBody page={page} PageClass={PageClass} />
      </View>
    </ShownProvider>
  );
}

const backIcons = {
  black: require('../../assets/img/nav/back-black.png'),
  white: require('../../assets/img/nav/back-white.png'),
};
const isLight = (color: string) => /^(#f|white)/i.test(color);

const Header = observer(({ frame, back }: { frame: PageFrame; back?: boolean }) => {
  const goBack = () =>
    void navigateBack().catch(() => switchTab(app().tabBar.list[0]?.pagePath ?? ''));
  return (
    <View
      style={{ backgroundColor: frame.background, paddingTop: getSystemInfoSync().statusBarHeight }}
    >
      <NavigationBar
        screenTitle={frame.title}
        backPress={goBack}
        backLabel={app().labels().back}
        rnConfig={{
          navigationBarHeight: 44,
          navigationBarBackgroundColor: frame.background,
          navigationBarTitleStyle: { color: frame.color, fontSize: 17, fontWeight: '600' },
          navigationBarBackIcon: back
            ? backIcons[isLight(frame.color) ? 'white' : 'black']
            : undefined,
        }}
      />
    </View>
  );
});

/** From the end of the page at which more is asked for. */
const reachBottom = 50;

function PageBody({ page, PageClass }: { page: AnyPage; PageClass: PageClass }) {
  const atBottom = useRef(false);
  const content = <Observer>{() => <>{page.render()}</>}</Observer>;
  const { disableScroll, enablePullDownRefresh } = PageClass.settings;
  if (disableScroll) return <View style={styles.body}>{content}</View>;

  return (
    <PageScroll
      style={styles.body}
      contentContainerStyle={styles.content}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      onRefresh={enablePullDownRefresh ? () => page.onPullDownRefresh() : undefined}
      onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
        page.onPageScroll({ scrollTop: contentOffset.y });
        const left = contentSize.height - contentOffset.y - layoutMeasurement.height;
        if (left <= reachBottom && !atBottom.current) page.onReachBottom();
        atBottom.current = left <= reachBottom;
      }}
    >
      {content}
    </PageScroll>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  body: { flex: 1 },
  waiting: { justifyContent: 'center' },
  content: { flexGrow: 1 },
});
