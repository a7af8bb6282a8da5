/*
 * Replaces the scatter symbol token in a text with the sprite tag of the given game. The first
 * SetText builds the replacer from the mappings and later calls reuse it, so mappings changed
 * afterwards have no effect.
 */
#include "client/gui/widgets/scatter_symbol_text_display.h"

#include "base/exception.h"
#include "base/format.h"
#include "engine/assets/skeleton_rule.h"

template class qs::KnownComponent<qs::widgets::ScatterSymbolTextDisplay>;

namespace qs::widgets {
namespace {

const bool kHasOneGame = AmendSkeleton<ScatterSymbolTextDisplay>("spriteMappings", {.Count = 1});

std::string SpriteTagOf(const TextSprites& sprites) {
  return Format(R"(<sprite="{0}" name="scatter_symbol">)", sprites.Name);
}

}  // namespace

KeyedTokenReplacer ScatterSymbolTextDisplay::CreateTagReplacer() const {
  std::map<std::string, std::string, std::less<>> tags;
  for (const auto& each : SpriteMappings) {
    const std::string& game = *each->TolvarGameName;
    // emplace refuses a game that is already listed, so a duplicate mapping throws instead of
    // silently losing one symbol.
    if (!tags.emplace(game, SpriteTagOf(*each->SpriteAsset)).second) throw ArgumentException(game + " has two symbols");
  }
  return TokenReplacerFactory::CreateReplacer("[scatter_symbol]", std::move(tags));
}

void ScatterSymbolTextDisplay::SetText(std::string_view text, std::string_view gameName) {
  // If creation throws, the replacer stays empty and the next call tries again.
  if (!_tagReplacer) _tagReplacer = CreateTagReplacer();
  Label->SetText(_tagReplacer(text, gameName));
}

}  // namespace qs::widgets
