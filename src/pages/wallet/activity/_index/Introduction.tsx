import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { sharedPicture } from '#/adapter/imageUtil';
import { colors } from '#/config/colors';
import { settings } from '#/config/settings';
import { createStyles, textScale, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { useLang } from '#/store/context';
import { walletTexts } from '#/texts/wallet';

const stored = (name: string) => sharedPicture(`storage-value/${name}`);
const steps = [
  ['shoujihaoma', 'openPhone'],
  ['jiaoyimima', 'openPassword'],
  ['chongzhijine', 'openAmount'],
] as const;

interface FeatureProps {
  picture: string;
  title?: string;
  lines: (string | undefined)[];
  isTurned?: boolean;
}

const Feature = ({ picture, title, lines, isTurned }: FeatureProps) => (
  <View style={[styles.feature, isTurned && styles.turned]}>
    <View style={styles.words}>
      <Text style={[styles.featureTitle, isTurned && styles.right]}>{title}</Text>
      {lines.map((line) => (
        <Text key={line} style={[textStyles.text, isTurned && styles.right]}>
          {line}
        </Text>
      ))}
    </View>
    <Icon src={picture} style={styles.featurePicture} />
  </View>
);

const Question = ({ title, children }: { title?: string; children: ReactNode }) => (
  <View style={styles.question}>
    <Text role="heading" style={textStyles.item}>{`• ${title ?? ''}`}</Text>
    {children}
  </View>
);

export const Introduction = observer(() => {
  const texts = useLang('wallet');
  return (
    <View style={styles.all}>
      <Icon src={stored('toutu2')} style={styles.head} />
      <Text role="heading" style={styles.title}>
        {walletTexts.title}
      </Text>
      <Icon src={stored('biaoti')} style={styles.line} />
      <Text style={[textStyles.text, styles.centred]}>{texts.wallet_zolvea_desc_1}</Text>
      <Feature
        picture={stored('shouji')}
        title={texts.wallet_desc_1_intro_1}
        lines={[texts.wallet_desc_1_intro_2, texts.wallet_desc_1_intro_3]}
      />
      <Feature
        isTurned
        picture={sharedPicture('xianxiazhifu', settings.staticImageHost)}
        title={texts.wallet_desc_2_intro_1}
        lines={[texts.wallet_desc_2_intro_2, texts.wallet_desc_2_intro_3]}
      />
      <Icon src={stored('biaoti2')} style={styles.line} />
      <Question title={texts.wallet_open_process}>
        <View style={styles.steps}>
          {steps.map(([picture, text], index) => (
            <View key={picture} style={styles.step}>
              <Icon src={stored(picture)} style={styles.stepPicture} />
              <Text style={[styles.number, { width: u(18) * textScale() }]}>{index + 1}</Text>
              <Text style={styles.stepText}>{walletTexts[text]}</Text>
            </View>
          ))}
        </View>
      </Question>
      <Question title={texts.wallet_how_recharge}>
        <Text style={textStyles.text}>{texts.wallet_recharge_text}</Text>
      </Question>
      <Question title={texts.wallet_is_limit_text}>
        <Text style={textStyles.text}>{texts.wallet_is_limit_content}</Text>
        <Text style={textStyles.text}>{texts.wallet_is_limit_example}</Text>
      </Question>
    </View>
  );
});

const styles = createStyles({
  all: { paddingBottom: 20, marginBottom: 105 },
  head: { width: '100%', height: 210, resizeMode: 'cover' },
  title: { ...type.title, marginTop: 24, textAlign: 'center' },
  line: { alignSelf: 'center', width: 300, height: 30, marginTop: 8, resizeMode: 'contain' },
  centred: { marginTop: 8, paddingHorizontal: 24, textAlign: 'center' },
  feature: {
    marginTop: 20,
    marginHorizontal: 16,
    paddingVertical: 16,
    paddingHorizontal: 20,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderRadius: 16,
    backgroundColor: colors.ground,
  },
  turned: { flexDirection: 'row-reverse' },
  words: { flex: 1, gap: 2 },
  right: { textAlign: 'right' },
  featureTitle: { ...type.heading, marginBottom: 4 },
  featurePicture: { width: 96, height: 90, resizeMode: 'contain' },
  question: { marginTop: 20, paddingHorizontal: 24, gap: 6 },
  steps: { flexDirection: 'row', gap: 8, marginTop: 4, marginBottom: 4 },
  step: {
    flex: 1,
    alignItems: 'center',
    gap: 8,
    paddingVertical: 14,
    paddingHorizontal: 6,
    borderRadius: 12,
    backgroundColor: colors.ground,
  },
  stepPicture: { width: 66, height: 78, resizeMode: 'contain' },
  number: {
    ...type.mark,
    lineHeight: 18,
    borderRadius: 18,
    overflow: 'hidden',
    textAlign: 'center',
    color: colors.ink,
    backgroundColor: colors.gold,
  },
  stepText: { ...type.note, textAlign: 'center', color: colors.ink },
});
