#pragma once

#include "engine/assets/asset_field.h"
#include "engine/assets/data_asset.h"
#include "engine/ui/font.h"

namespace qs::widgets {

// How the amounts of each currency look.
class CurrencyText final : public DataAsset {
 public:
  Asset<Material> CoinsTextMaterial{"CoinsTextMaterial"};
  Asset<Font> CoinsTextFontAsset{"CoinsTextFontAsset"};
  Asset<Material> ZarnelBonusTextMaterial{"ZarnelBonusTextMaterial"};
  Asset<Font> ZarnelBonusTextFontAsset{"ZarnelBonusTextFontAsset"};
  Asset<Material> ZarnelPointsTextMaterial{"ZarnelPointsTextMaterial"};
  Asset<Font> ZarnelPointsTextFontAsset{"ZarnelPointsTextFontAsset"};
  Asset<Material> LiveOpsTextMaterial{"LiveOpsTextMaterial"};
  Asset<Font> LiveOpsTextFontAsset{"LiveOpsTextFontAsset"};
  Asset<Material> StellarPointsTextMaterial{"StellarPointsTextMaterial"};
  Asset<Font> StellarPointsTextFontAsset{"StellarPointsTextFontAsset"};
  Asset<Material> DiamondsTextMaterial{"DiamondsTextMaterial"};
  Asset<Font> DiamondsTextFontAsset{"DiamondsTextFontAsset"};
};

// Gives the text on its object the look of a currency. Without a text or a preset it does nothing.
class CurrencyFontSetter final : public Component {
 public:
  enum class CurrencyTypeEnum { Coins, ZarnelBoost, ZarnelPoints, LiveOps, StellarPoints, Diamonds };

  Setting<CurrencyTypeEnum> CurrencyType{"CurrencyType"};
  Asset<CurrencyText> Preset{"Preset", Presence::Optional};

  // Also sets the font's default material, which affects all texts that use the font.
  void SetFont();

 private:
  void OnCreated() override { SetFont(); }
};

}  // namespace qs::widgets
