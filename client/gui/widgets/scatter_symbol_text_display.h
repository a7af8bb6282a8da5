#pragma once

#include <string>
#include <string_view>

#include "client/gui/widgets/token_replacer_factory.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/font.h"
#include "engine/ui/text.h"

namespace qs::widgets {

struct GameScatterSymbol {
  Setting<std::string> TolvarGameName{"_tolvarGameName"};
  Asset<TextSprites> SpriteAsset{"_spriteAsset"};
};

// Shows a text about a game, with a picture of that game's scatter symbol for each "[scatter_symbol]".
class ScatterSymbolTextDisplay final : public Component {
 public:
  Ref<Text> Label{"label"};
  RecordList<GameScatterSymbol> SpriteMappings{"spriteMappings"};

  void SetText(std::string_view text, std::string_view gameName);

 private:
  KeyedTokenReplacer CreateTagReplacer() const;

  KeyedTokenReplacer _tagReplacer;  // created on first use, which may be before the object is first shown
};

}  // namespace qs::widgets
