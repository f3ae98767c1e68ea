import { useEffect, useRef } from 'react';
import { tell } from '#/adapter/feedback';
import { wasLeft } from '#/adapter/leftPages';
import { useFrame } from '#/framework/shown';
import { pendingPictures } from '#/platform/pictures';
import { commonTexts } from '#/texts/common';

/**
 * If the phone closed the app while the customer was choosing photos for this page, calls `take` with
 * their paths once the page is open again.
 */
export function usePhotosSince(take: (paths: string[]) => void) {
  const page = useFrame()?.key ?? '';
  const latest = useRef(take);
  latest.current = take;
  useEffect(() => {
    if (!wasLeft(page)) return;
    void pendingPictures().then((paths) => {
      if (paths.length) latest.current(paths);
      else tell(commonTexts.photoUnsure, 3000);
    });
  }, [page]);
}
