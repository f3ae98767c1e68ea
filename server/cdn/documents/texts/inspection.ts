/**
 * Gives a food safety report in four languages, each string keyed by its language tag. The result
 * in section 2 speaks for each item listed in section 1, so a changed or added finding means
 * checking both sections, in all four strings.
 */
export const inspection = {
  'zh-CN': `
# 食品安全检测报告
> 2026年12月1日

受检单位：Zolvea门店
检测类别：委托检验

## 一、检测项目与结果
- 食用冰：菌落总数、大肠菌群均符合标准。
- 茶汤：农药残留未检出。
- 操作台面：卫生状况良好。

## 二、结论
所检项目均符合食品安全国家标准。

本报告只对送检样品负责。
`,
  'zh-HK': `
# 食品安全檢測報告
> 2026年12月1日

受檢單位：Zolvea店舖
檢測類別：委託檢驗

## 一、檢測項目與結果
- 食用冰：總含菌量、大腸菌群均符合標準。
- 茶湯：未檢出殘餘農藥。
- 工作枱面：衞生狀況良好。

## 二、結論
所有檢測項目均符合食品安全標準。

本報告只適用於送檢樣本。
`,
  'en-US': `
# Food safety inspection
> December 1, 2026

Inspected: a Zolvea shop
Kind: commissioned test

## 1. What was tested
- Ice: the bacteria count and coliforms are within the limits.
- Tea: no pesticide residues were found.
- Counters: clean.

## 2. Result
Everything that was tested meets the food safety standards.

This report covers the samples that were sent in.
`,
  'ja-JP': `
# 食品衛生検査報告書
> 2026年12月1日

対象：Zolvea店舗
種別：依頼検査

## 1. 検査項目と結果
- 氷：一般生菌数、大腸菌群ともに基準内です。
- お茶：残留農薬は検出されませんでした。
- 作業台：衛生状態は良好です。

## 2. 判定
検査したすべての項目が食品衛生の基準に適合しています。

本報告書は提出された検体についてのものです。
`,
};
