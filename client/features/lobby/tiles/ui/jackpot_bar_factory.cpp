/*
 * Picks the jackpot bar template for a game tile and puts the tickers in it. The steps follow each
 * other: the configuration found by theme and tier count goes to GetJackpotBar, which takes the
 * plain or the grouped template from it, and a bar made from that template goes to Fill. No state
 * is kept between them.
 */
#include "client/features/lobby/tiles/ui/jackpot_bar_factory.h"

#include "api/init/records.h"
#include "base/log/log.h"
#include "client/features/lobby/data/lobby_tile.h"
#include "client/features/lobby/game_tile_configuration.h"
#include "client/features/lobby/game_tile_template_configuration.h"
#include "client/features/lobby/tiles/jackpot_bar_view.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::lobby {
namespace {

// The value is not read here; the constant exists so that the lambda runs while static objects are
// initialised.
const bool kGrowsBars = [] {
  for (const char* field : {"JackpotBarTemplate", "GroupedJackpotBarTemplate"}) {
    AmendSkeleton<app::TileJackpotBarConfiguration>(field, {.Make = &ComponentType::Of<JackpotBarView>()});
  }
  // A generated entry has no theme name, so its bars would never be found.
  for (const char* field : {"_jackpotBarTemplates", "_genericJackpotBarTemplates"}) {
    AmendSkeleton<app::GameTileTemplateConfiguration>(field, {.Count = 0});
  }
  return true;
}();

}  // namespace

std::shared_ptr<app::TileJackpotBarConfiguration> JackpotBarFactory::GetJackpotBarConfiguration(
    const app::LobbyGameTileConfiguration* configuration, const GameTile& tile,
    const app::GameTileTemplateConfiguration& templates) {
  if (!tile.JackpotSettings() || !configuration) return nullptr;
  // Placeholders take up tickers too, so 4 tiers and 2 placeholders look for a bar of 6.
  const std::size_t tiers = tile.JackpotSettings()->GetTiers().size() + configuration->PlaceholderTickers->size();
  return templates.GetJackpotBarConfigurationForTheme(tile.Theme, static_cast<int>(tiers));
}

const JackpotBarView* JackpotBarFactory::GetJackpotBar(const app::TileJackpotBarConfiguration& bars,
                                                       const GameTile& tile, bool isGrouped) {
  const auto& chosen = isGrouped ? bars.GroupedJackpotBarTemplate : bars.JackpotBarTemplate;
  // An empty field and a template without the component both end as null, so one warning covers
  // both.
  const auto* bar = chosen ? chosen.Original().Get<JackpotBarView>() : nullptr;
  if (!bar) Log::Warn(nullptr, "The jackpot bar template is missing for {0}", tile.GameTileSettings()->DisplayName);
  return bar;
}

void JackpotBarFactory::Fill(JackpotBarView& bar, const GameTile& tile,
                             const app::LobbyGameTileConfiguration& configuration) {
  // The tile's own placeholders are used only if it has both lists, so tickers and their types
  // come from the same source.
  if (tile.PlaceholderTickers() && tile.PlaceholderTickerTypes()) {
    bar.InitialisePlaceholderTickers(*tile.PlaceholderTickers(), *tile.PlaceholderTickerTypes());
  } else {
    bar.InitialisePlaceholderTickers(*configuration.PlaceholderTickers, *configuration.PlaceholderTickerTypes);
  }
  bar.InitialiseTickers(*tile.JackpotSettings());
}

}  // namespace qs::lobby
