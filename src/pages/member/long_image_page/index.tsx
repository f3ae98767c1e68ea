import { LostPage } from '#/components/LostPage';
import type { RouteParams } from '#/config/routes';
import { WideImage } from '#/kit/WideImage';
import { Page } from '#/pages/Page';

export default class LongImagePage extends Page<
  RouteParams['/pages/member/long_image_page/index']
> {
  private readonly isKnown = this.mayShow(this.params.contentPic);

  override componentDidMount() {
    this.setTitle(this.isKnown ? (this.params.title ?? '') : '');
  }

  render() {
    const { contentPic = '', title } = this.params;
    return this.isKnown ? <WideImage uri={contentPic} label={title} /> : <LostPage />;
  }
}
