import { observer } from 'mobx-react-lite';
import { type ReactNode, useRef, useState } from 'react';
import { Text, View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { getFeedbackTemplate, orderSurvey } from '#/api/order';
import type { FeedbackTemplate, OrderRecord } from '#/api/records/order';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Sheet } from '#/kit/Sheet';
import { type } from '#/kit/type';
import type { Texts } from '#/lang/texts';
import { Tappable } from '#/platform/Tappable';
import { commonTexts } from '#/texts/common';
import { soon } from '#/utils/asyncUtil';
import { type SurveyConfig, type SurveyOption, surveyOf, thankSurvey } from './survey';

interface Props {
  order?: OrderRecord;
  lang: Texts<'code'>;
  /** Called when the survey is over. It isn't shown again on this page. */
  onCloseModal: () => void;
}

/** Milliseconds to wait for the server's question; after that the app uses its own. */
const templateTimeout = 2000;

/** Survey about an order: a bar above the page that opens a sheet. */
export const OrderSurveyModal = observer(({ order, lang, onCloseModal }: Props) => {
  const [isOpen, setIsOpen] = useState(false);
  const [template, setTemplate] = useState<FeedbackTemplate>();
  const [chosen, setChosen] = useState<SurveyOption>();
  const isAsking = useRef(false);
  const isTakeaway = !!order?.is_takeaway;
  const orderId = order?.id ?? '';
  const question = surveyOf(isTakeaway, lang, template);
  const isThanking = !!chosen;

  const open = async () => {
    if (isAsking.current) return;
    isAsking.current = true;
    const answer = await soon(getFeedbackTemplate({ orderId }), undefined, templateTimeout);
    isAsking.current = false;
    if (answer?.code === 0 && answer.data?.negativeText) setTemplate(answer.data);
    setIsOpen(true);
  };

  const close = () => {
    onCloseModal();
    // The customer's answer was sent already.
    if (isThanking) return;
    void orderSurvey({ orderId, question: question.title || null, feedback: null, mark: null });
  };

  const choose = (option: SurveyOption) => {
    if (option.isSatisfied) {
      tell(lang.take_survey_toast_thank);
      onCloseModal();
    } else {
      setChosen(option);
    }
    void orderSurvey({
      orderId,
      question: question.title || null,
      feedback: option.name || null,
      mark: option.id,
    });
  };

  if (!isOpen) {
    return (
      <View style={styles.tips}>
        <Tappable aria-label={commonTexts.close} hitSlop={10} onPress={close}>
          <Icon src="/img/common/pop_ico_close.png" style={styles.tipsClose} />
        </Tappable>
        <Text style={styles.tip}>
          {isTakeaway ? lang.take_survey_tips_takeaway : lang.take_survey_tips_self}
        </Text>
        <View style={styles.divider} />
        <Tappable hitSlop={12} onPress={open}>
          <Text style={styles.say}>{lang.take_survey_tips_say}</Text>
        </Tappable>
      </View>
    );
  }

  const fold = () => (isThanking ? onCloseModal() : setIsOpen(false));
  return (
    <Sheet name={question.title} style={styles.sheet} onClose={fold}>
      <Tappable aria-label={commonTexts.close} hitSlop={12} style={styles.close} onPress={close}>
        <Icon src="/img/common/ic_app_update_close.png" style={styles.closeIcon} />
      </Tappable>
      {isThanking ? (
        <Question config={thankSurvey(lang)}>
          <CustomerServiceButton onCallBack={onCloseModal}>
            <Pill icon="/img/order/order_icon_service.png" name={lang.take_btn_contact_service} />
          </CustomerServiceButton>
        </Question>
      ) : (
        <Question heading={lang.take_survey_title} config={question}>
          {question.select.map((option) => (
            <Tappable key={option.id} style={styles.answer} onPress={() => choose(option)}>
              <Pill icon={option.icon} name={option.name} />
            </Tappable>
          ))}
        </Question>
      )}
    </Sheet>
  );
});

interface QuestionProps {
  heading?: string;
  config: Pick<SurveyConfig, 'title' | 'desc'>;
  children: ReactNode;
}

const Question = ({ heading, config, children }: QuestionProps) => (
  <>
    {!!heading && <Text style={styles.heading}>{heading}</Text>}
    <Text role="heading" style={styles.title}>
      {config.title}
    </Text>
    {!!config.desc && <Text style={styles.desc}>{config.desc}</Text>}
    <View style={styles.answers}>{children}</View>
  </>
);

const Pill = ({ icon, name }: { icon: string; name?: string }) => (
  <View style={styles.pill}>
    <Icon src={icon} style={styles.pillIcon} />
    <Text style={styles.pillText}>{name}</Text>
  </View>
);

const styles = createStyles({
  tips: {
    position: 'absolute',
    left: '5%',
    right: '5%',
    bottom: 75,
    zIndex: layers.notice,
    minHeight: 44,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    backgroundColor: 'rgba(0, 0, 0, 0.75)',
  },
  tipsClose: { width: 22, height: 22 },
  tip: { ...type.text, flex: 1, color: '#fff' },
  divider: { width: 1, height: 16, backgroundColor: 'rgba(255, 255, 255, 0.3)' },
  say: { ...type.label, color: colors.gold },
  sheet: { paddingHorizontal: 24, paddingTop: 32, paddingBottom: 28, alignItems: 'center' },
  close: { position: 'absolute', top: 19, right: 20 },
  closeIcon: { width: 15, height: 15 },
  heading: { ...type.text, marginBottom: 8, color: colors.link },
  title: { ...type.heading, textAlign: 'center' },
  desc: { ...type.text, marginTop: 8, textAlign: 'center' },
  answers: {
    alignSelf: 'stretch',
    marginTop: 24,
    flexDirection: 'row',
    justifyContent: 'center',
    gap: 12,
  },
  answer: { flex: 1, maxWidth: 160 },
  pill: {
    minHeight: 44,
    paddingHorizontal: 16,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: '#E2DFDB',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  pillIcon: { width: 22, height: 22 },
  pillText: { ...type.label, flexShrink: 1 },
});
