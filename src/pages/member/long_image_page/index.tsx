import type { RouteParams } from '#/config/routes';
import type { PageFrame } from '#/framework/frame';
import { WideImage } from '#/kit/WideImage';
import { Page } from '#/pages/Page';

type Params = RouteParams['/pages/member/long_image_page/index'];

/** One picture, as long as it is. */
export default class LongImagePage extends Page<Params> {
  constructor(params: Params, frame?: PageFrame) {
    super(params, frame);
    this.setTitle(params.title ?? '');
  }

  render() {
    const { contentPic } = this.params;
    return contentPic ? <WideImage uri={contentPic} label={this.params.title} /> : null;
  }
}
