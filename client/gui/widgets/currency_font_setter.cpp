/*
 * Takes the material and font of one currency from a preset and puts them on the text of the same
 * object. This happens at creation; after a later change of CurrencyType or Preset, SetFont must
 * be called again to show it.
 */
#include "client/gui/widgets/currency_font_setter.h"

#include "engine/scene/game_object.h"
#include "engine/ui/text.h"

template class qs::KnownComponent<qs::widgets::CurrencyFontSetter>;

namespace qs::widgets {
namespace {

void Dress(Text& text, const std::shared_ptr<Material>& material, const std::shared_ptr<Font>& font) {
  text.SetFont(font);
  // A null font is still passed to the text, but has no default material to replace.
  if (font) font->DefaultMaterial = material;
  text.SetMaterial(material);
}

}  // namespace

void CurrencyFontSetter::SetFont() {
  Text* text = Owner().Get<Text>();
  if (!text || !Preset) return;
  // There is no default case, so a value outside the enum leaves the text unchanged.
  switch (*CurrencyType) {
    case CurrencyTypeEnum::Coins:
      return Dress(*text, Preset->CoinsTextMaterial, Preset->CoinsTextFontAsset);
    case CurrencyTypeEnum::ZarnelBoost:
      // The ZarnelBoost currency uses the preset fields named ZarnelBonus.
      return Dress(*text, Preset->ZarnelBonusTextMaterial, Preset->ZarnelBonusTextFontAsset);
    case CurrencyTypeEnum::ZarnelPoints:
      return Dress(*text, Preset->ZarnelPointsTextMaterial, Preset->ZarnelPointsTextFontAsset);
    case CurrencyTypeEnum::LiveOps:
      return Dress(*text, Preset->LiveOpsTextMaterial, Preset->LiveOpsTextFontAsset);
    case CurrencyTypeEnum::StellarPoints:
      return Dress(*text, Preset->StellarPointsTextMaterial, Preset->StellarPointsTextFontAsset);
    case CurrencyTypeEnum::Diamonds:
      return Dress(*text, Preset->DiamondsTextMaterial, Preset->DiamondsTextFontAsset);
  }
}

}  // namespace qs::widgets
