import { act, configure, render } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { View } from 'react-native';
import { localStorageKeys } from '#/config/names';
import { Feedback } from '#/framework/Feedback';
import { setCurrentFrame } from '#/framework/frame';
import { PageContent } from '#/framework/PageContent';
import type { AnyPage } from '#/framework/page';
import { PlaceProvider, Shown } from '#/framework/shown';
import { LangStore } from '#/lang/langStore';
import { Layers } from '#/platform/Layer';
import { Overlays } from '#/platform/overlay';
import { setStorage } from '#/platform/storageUtil';
import { settled, shownPages } from './setup';

// Only ends tests that hang: a busy machine takes longer than the default of a second.
configure({ asyncUtilTimeout: 60_000 });

/** Renders a component with the texts of a language and with the layers that the app draws above its pages. */
export async function show(element: ReactElement, language = 'en-US') {
  await act(async () => {
    // The server reads the language from here, too.
    await setStorage(localStorageKeys.userLang, language);
    await LangStore.setLang(language);
  });
  const drawn = render(
    <>
      {element}
      <Overlays />
      {/* The extra box keeps layers from hiding the page below them, so that tests reach it, too. */}
      <View>
        <Layers />
      </View>
      <Feedback />
    </>,
  );
  await act(settled);
  return drawn;
}

/**
 * Renders a page and runs its first hooks. `shown` tells its components when it is covered and shown again. The page is
 * disposed of after the test.
 */
export async function showPage(page: AnyPage, language?: string) {
  shownPages.push(page);
  act(() => setCurrentFrame(page.frame));
  const shown = new Shown();
  const drawn = await show(
    <PlaceProvider place={{ frame: page.frame, shown }}>
      <PageContent page={page} />
    </PlaceProvider>,
    language,
  );
  await act(async () => {
    page.componentDidMount();
    page.componentDidShow();
    shown.set(true);
    await settled();
  });
  return Object.assign(drawn, { shown });
}
