import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import {
  backIcons,
  backPlace,
  barTitle,
  barTitleGrowth,
  useBarPlace,
} from '#/framework/NavigationBar';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { commonTexts } from '#/texts/common';

interface Props {
  isParty?: boolean;
  isShowSearch: boolean;
  handleToggleSearch: (open: boolean) => void;
  curCityNoShop: boolean;
  clickPartyButton: () => void;
}

/**
 * The menu's top bar, with the search and group orders. On a group order's menu, it has the way
 * out.
 */
export const MenuHeader = observer(({ isParty = false, ...props }: Props) => {
  const { shopIsComingSoon } = useStores().shoppingBagStore;
  const hasMenu = !props.curCityNoShop && !shopIsComingSoon;
  return (
    <View style={[styles.header, useBarPlace()]}>
      {isParty ? <PartyBar /> : hasMenu && <OrderingBar {...props} />}
    </View>
  );
});

const PartyBar = observer(() => {
  const texts = useLang('index');
  return (
    <>
      <Tappable
        aria-label={commonTexts.back}
        hitSlop={6}
        style={[styles.side, styles.back]}
        onPress={() => Navigator.back()}
      >
        <Icon src={backIcons.black} style={backPlace} />
      </Tappable>
      <Text
        role="heading"
        numberOfLines={1}
        maxFontSizeMultiplier={barTitleGrowth}
        style={styles.title}
      >
        {texts.zolvea_title}
      </Text>
      <View style={styles.side} />
    </>
  );
});

type OrderingProps = Omit<Props, 'isParty' | 'curCityNoShop'>;

const OrderingBar = observer(
  ({ isShowSearch, handleToggleSearch, clickPartyButton }: OrderingProps) => {
    const { shoppingBagStore } = useStores();
    const texts = useLang('index');
    const { party_party_title } = useLang('party');
    const openSearch = () => {
      if (shoppingBagStore.isShowShopDetailInfo) shoppingBagStore.setIsShowShopDetailInfo();
      handleToggleSearch(true);
    };
    return (
      <>
        {/* Both stay mounted during a search, to take the focus back and keep the loaded picture. */}
        <Tappable
          hitSlop={5}
          style={[styles.search, isShowSearch && styles.unseen]}
          onPress={openSearch}
        >
          <Icon src="/img/common/search-icon.png" style={styles.searchIcon} />
          <Text numberOfLines={1} maxFontSizeMultiplier={barTitleGrowth} style={styles.hint}>
            {texts.index_search_goods}
          </Text>
        </Tappable>
        <Tappable
          aria-label={party_party_title}
          hitSlop={6}
          style={[styles.party, isShowSearch && styles.unseen]}
          onPress={clickPartyButton}
        >
          <Icon src={`/img/party/index_button2_${LangStore._lang}.gif`} style={styles.picture} />
        </Tappable>
      </>
    );
  },
);

const styles = StyleSheet.create({
  header: {
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    backgroundColor: '#fff',
  },
  side: { width: 36, height: 36, justifyContent: 'center' },
  back: { marginLeft: -16 },
  title: { ...barTitle, color: colors.ink, flex: 1, textAlign: 'center' },
  search: {
    flex: 1,
    height: 34,
    borderRadius: 17,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    backgroundColor: colors.ground,
  },
  searchIcon: { width: 16, height: 16 },
  hint: { ...type.text, flexShrink: 1, color: colors.quiet },
  party: { width: 32, height: 32 },
  unseen: { opacity: 0 },
  picture: { width: '100%', height: '100%' },
});
