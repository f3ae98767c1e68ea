import { colors } from '#/config/colors';
import type { AppSetup } from '#/framework/setup';
import type { TabItem } from '#/framework/tabBarState';

/** The texts are only shown until the language pack replaces them. */
const tabs: TabItem[] = [
  {
    pagePath: 'pages/home/home',
    text: '首页',
    iconPath: require('../../assets/img/bar/home-icon-normal.png'),
    selectedIconPath: require('../../assets/img/bar/home-icon-act.png'),
  },
  {
    pagePath: 'pages/index/index',
    text: '点单',
    iconPath: require('../../assets/img/bar/buy-icon-normal.png'),
    selectedIconPath: require('../../assets/img/bar/buy-icon-act.png'),
  },
  {
    pagePath: 'pages/mall_fusion/index',
    text: '百货',
    iconPath: require('../../assets/img/bar/mall-icon-normal.png'),
    selectedIconPath: require('../../assets/img/bar/mall-icon-act.png'),
  },
  {
    pagePath: 'pages/code/code',
    text: '订单',
    iconPath: require('../../assets/img/bar/order-icon-normal.png'),
    selectedIconPath: require('../../assets/img/bar/order-icon-act.png'),
  },
  {
    pagePath: 'pages/my/index',
    text: '我的',
    iconPath: require('../../assets/img/bar/my-icon-normal.png'),
    selectedIconPath: require('../../assets/img/bar/my-icon-act.png'),
  },
];

/** Header and tab bar that the framework draws around the pages. */
export const appearance: Pick<AppSetup, 'window' | 'tabBar'> = {
  window: {
    navigationBarBackgroundColor: '#fff',
    navigationBarTextStyle: 'black',
  },
  tabBar: {
    color: colors.quiet,
    selectedColor: '#000',
    borderStyle: 'black',
    backgroundColor: '#F7F7F7',
    list: tabs,
  },
};
