import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { PointsMallProduct } from '#/api/records/pointsMall';
import { ClampedRuleText } from '#/components/ClampedRuleText';
import { createStyles, labelWidth } from '#/framework/units';
import { Block } from '#/kit/Block';
import { textStyles, type } from '#/kit/type';
import { mallTypes } from '#/pages/mall/constants';
import { useLang } from '#/store/context';
import { couponLines } from './couponLines';
import { RichIntro } from './RichIntro';

export const GiftIntro = observer(({ product }: { product: PointsMallProduct }) => {
  const texts = useLang('mall');
  const { mall_type, remark, analytic_remark } = product;
  if (mall_type !== mallTypes.Fictitious) {
    return (
      <Block title={texts.mall_detail_good_introduce}>
        <RichIntro json={analytic_remark} />
      </Block>
    );
  }
  return (
    <>
      <Block>
        {couponLines(product, texts).map(({ title, heading = title, texts: about }) => (
          <View key={title} style={styles.line}>
            <Text style={[styles.title, labelWidth(84)]}>{title}</Text>
            <View style={styles.about}>
              {about.map((text) => (
                <View key={text} style={styles.text}>
                  <ClampedRuleText text={text ?? ''} title={heading} />
                </View>
              ))}
            </View>
          </View>
        ))}
      </Block>
      {!!remark && (
        <Block title={texts.mall_detail_good_introduce}>
          <Text style={textStyles.text}>{remark}</Text>
        </Block>
      )}
    </>
  );
});

const styles = createStyles({
  line: { flexDirection: 'row', gap: 12 },
  title: { ...type.text, color: type.note.color },
  about: { flex: 1, gap: 4 },
  text: { flexDirection: 'row' },
});
