/*
 * Checks two widgets that take text settings from elsewhere: a font and material from a currency
 * preset, and a size limit from a partner text. Scenes are built on a Stage, changed, then read
 * back.
 */
#include "client/gui/widgets/currency_font_setter.h"
#include "client/gui/widgets/font_max_size_by_partner.h"
#include "engine/testing/stage.h"

namespace qs::widgets {
namespace {

TEST(CurrencyFontSetterTest, DressesItsTextAndOthersOfThatFont) {
  Stage stage;
  const auto preset = GrowData<CurrencyText>();
  GameObject& amount = stage.Canvas().AddChild("Amount");
  // Kept inactive so that type and preset are in place before the setter wakes.
  amount.SetActive(false);
  auto& text = amount.Add<Text>();
  auto& setter = amount.Add<CurrencyFontSetter>();
  setter.SetFont();
  EXPECT_EQ(text.GetFont(), Font::BuiltIn());

  setter.CurrencyType = CurrencyFontSetter::CurrencyTypeEnum::ZarnelBoost;
  setter.Preset = preset;
  amount.SetActive(true);
  EXPECT_EQ(text.GetFont(), preset->ZarnelBonusTextFontAsset.Get());
  EXPECT_EQ(text.SharedMaterial(), preset->ZarnelBonusTextMaterial.Get());

  auto& other = stage.Canvas().AddChild("Other").Add<Text>();
  other.SetFont(text.GetFont());
  EXPECT_EQ(other.SharedMaterial(), text.SharedMaterial());
  stage.Open<CurrencyFontSetter>();  // without a text
}

TEST(FontMaxSizeByPartnerTest, FollowsAlwaysOrOnce) {
  Stage stage;
  auto& always = stage.Open<FontMaxSizeByPartner>();
  auto& once = stage.Open<FontMaxSizeByPartnerOnStart>(Growth::Minimal);
  // The partners change after opening, so only the continuous follower reads 20 after a step; the
  // other still has 36.
  always.ParentText->FontSize = 20;
  once.ParentText->FontSize = 20;
  stage.Step();
  EXPECT_EQ(*always.Owner().Get<Text>()->MaxFontSize, 20);
  EXPECT_EQ(*once.Owner().Get<Text>()->MaxFontSize, 36);
}

}  // namespace
}  // namespace qs::widgets
