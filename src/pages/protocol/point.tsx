import { getPoint } from '#/api/document';
import type { PointRules } from '#/api/records/document';
import { protocolTexts } from '#/texts/protocol';
import { DocumentPage } from '../DocumentPage';
import { pointRules } from './_document/blocks';

export default class PointRulePage extends DocumentPage<PointRules> {
  protected ask = getPoint;
  protected draw = pointRules;
  protected override title = () => protocolTexts.point;
}
