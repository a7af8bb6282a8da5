#pragma once

#include <string>

#include "base/container.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/text.h"

namespace qs::localisation {
class ILocalizationManager;
}

namespace qs::collectables {

// A place among the winners of the jackpot set.
struct CollectablesLeaderboardListItemPayload {
  std::string PlayerName;  // if the place is free, the key of the text that says so
  int PlayerRank = 0;
  bool RealPlayer = false;  // false if the place is free
  bool CurrentPlayer = false;
};

class CollectablesJackpotLeaderboardItemView final : public Component {
 public:
  Ref<Text> NameText{"_playerNameText"};
  Asset<Material> GenericMaterial{"_genericRankMaterial", Presence::Optional};
  Asset<Material> HighlightedMaterial{"_highlightedRankMaterial", Presence::Optional};
  Asset<Material> DisabledMaterial{"_disabledRankMaterial", Presence::Optional};

  void SetupView(const CollectablesLeaderboardListItemPayload& place);

 private:
  localisation::ILocalizationManager& _texts = Inject<localisation::ILocalizationManager>();
};

}  // namespace qs::collectables
