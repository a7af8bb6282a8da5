/*
 * Gathers the texts of a panel and one further object as public references, without any logic, so
 * other code reads and writes them directly.
 */
#pragma once

#include "engine/scene/game_object.h"
#include "engine/ui/text.h"

namespace qs::widgets {

// The values of one statistics panel.
class StatsProperties final : public Component {
 public:
  Ref<Text> ZarnelsText{"ZarnelsText"};
  Ref<Text> SpinsText{"SpinsText"};
  Ref<Text> JackpotWInsText{"JackpotWInsText"};
  Ref<Text> ZarnelBonusSpins{"ZarnelBonusSpins"};
  Ref<Text> TierUpgradesText{"TierUpgradesText"};
  Ref<GameObject> ZarnelBonusSpinsPanel{"ZarnelBonusSpinsPanel"};
};

}  // namespace qs::widgets
