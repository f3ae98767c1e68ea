import { action, observableRef } from 'mobx';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import {
  cardOfferIn,
  type NebbixCardOffer,
  type NebbixOrderStatus,
} from '#/api/records/membership';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { BenefitItemGrid } from '#/pages/member/_benefits/BenefitItemGrid';
import { groupsFor, isUnlocked } from '#/pages/member/_benefits/benefits';
import { GiftGrid } from '#/pages/member/_benefits/GiftGrid';
import { Page } from '#/pages/Page';
import { getStorage, removeStorage } from '#/platform/storageUtil';
import { memberTexts } from '#/texts/member';

type Bought = NebbixCardOffer & Omit<NebbixOrderStatus, 'status'>;

const key = localStorageKeys.openMemberInfo;

/** Shows what a new or renewed membership brings. */
export default class NebbixOpenResultPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: '#F5F6F7' };

  /** The latest purchase. It is shown once, then removed from the storage. */
  @observableRef accessor bought: Bought | undefined;

  override componentDidMount() {
    this.setTitle(() => memberTexts.nebbixDoneTitle);
    this.onCustomerChange(() => {
      void removeStorage(key);
      this.setBought(undefined);
    });
    void this.user.getMemberClubInfo();
    void getStorage(key, cardOfferIn).then((bought) => this.setBought(bought ?? undefined));
  }

  override componentWillUnmount() {
    void removeStorage(key);
  }

  @action private setBought(bought: Bought | undefined) {
    this.bought = bought;
  }

  /**
   * A new member already has this month's gifts; after a renewal the next ones are still to come.
   */
  private monthlyTip({ isStar, monthlyWelfareDay: day = 0 }: Bought) {
    if (day <= 0) return isStar ? memberTexts.nebbixMonthlyLast : memberTexts.nebbixMonthlySame;
    const tip = isStar ? memberTexts.nebbixMonthlyDay : memberTexts.nebbixMonthlyFirst;
    return LangStore.template(tip, { day });
  }

  private renderBought(bought: Bought) {
    const texts = this.texts('member');
    const starLevel = Math.max(1, this.user.memberClub.starLevel);
    const titles = ['nebbixMonthlyTitle', 'nebbixOwnTitle'] as const;
    return (
      <>
        <Block title={texts.member_open_gift} note={memberTexts.nebbixGiftsThere}>
          <GiftGrid gifts={bought.coupons} />
        </Block>
        {titles.map((title, index) => {
          const group = groupsFor(true, true)[index];
          return (
            group && (
              <BenefitItemGrid
                key={title}
                title={memberTexts[title]}
                group={{
                  ...group,
                  data: group.data.filter((item) => isUnlocked(group, item, starLevel)),
                }}
                tip={index ? undefined : this.monthlyTip(bought)}
                starLevel={starLevel}
              />
            )
          );
        })}
      </>
    );
  }

  private sentence() {
    const { name = '', isStar, expireTime = '' } = this.bought ?? {};
    return isStar && expireTime
      ? LangStore.template(memberTexts.nebbixDoneAgain, { name, date: expireTime })
      : LangStore.template(memberTexts.nebbixDone, { name });
  }

  render() {
    return (
      <Blocks>
        <View style={styles.head}>
          <Icon src="/img/my/nebix_open/me_kaitong_img_kaitong.png" style={styles.picture} />
          <Text style={styles.sentence}>{this.sentence()}</Text>
          <Button
            kind="second"
            size="medium"
            text={memberTexts.seeMembership}
            style={styles.button}
            onPress={() => Navigator.tab(routes.my)}
          />
        </View>
        {this.bought && this.renderBought(this.bought)}
      </Blocks>
    );
  }
}

const styles = createStyles({
  head: { alignItems: 'center', gap: 16, padding: 24, backgroundColor: '#fff' },
  picture: { width: 192, height: 160 },
  sentence: { ...type.item, textAlign: 'center' },
  button: { minWidth: 220 },
});
